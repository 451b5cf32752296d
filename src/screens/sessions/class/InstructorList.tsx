import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, Pressable, Text } from '@/ui/kit';
import { openPlayer, SessionFact } from '../Person';
import type { SessionArea } from '../records';
import type { Instructor } from '../session/records';

export interface ClassInstructor extends Instructor {
  avatarName?: string | null;
  isPersonalTrainer: boolean;
  classNameStr: string;
  personalTrainingClassNameStr: string;
}

/** The instructors of a class. A tap opens an instructor's profile. */
export function InstructorList({ area, instructors }: { area: SessionArea; instructors: ClassInstructor[] }) {
  const texts = `screens.${area}.views.instructorList` as const;
  if (instructors.length === 0) return <EmptyState picture="people" text={t(`${texts}.noInstructor`)} />;
  return instructors.map(({ memberId, name, photo, avatarName, isPersonalTrainer, ...classes }) => (
    <Pressable key={memberId} style={styles.card} onPress={() => openPlayer(memberId, name)}>
      <View style={styles.name}>
        <Avatar photo={photo} initials={avatarName} />
        <Text style={{ flex: 1 }}>{name}</Text>
        <Icon name="chevron-forward-sharp" xs xsGrey />
      </View>
      <View style={styles.facts}>
        <SessionFact label={t(`${texts}.personalTrainer`)}>
          {t(isPersonalTrainer ? `${texts}.yes` : `${texts}.no`)}
        </SessionFact>
        <SessionFact label={t(`${texts}.className`)}>{classes.classNameStr}</SessionFact>
        {isPersonalTrainer && (
          <SessionFact label={t(`${texts}.personalTrainingSessions`)}>
            {classes.personalTrainingClassNameStr}
          </SessionFact>
        )}
      </View>
    </Pressable>
  ));
}

const styles = StyleSheet.create({
  card: { gap: 12, marginTop: 6, padding: 12, backgroundColor: '#fff' },
  name: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  facts: { flexDirection: 'row', gap: 10 },
});
