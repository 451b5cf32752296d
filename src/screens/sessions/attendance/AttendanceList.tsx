import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Avatar } from '@/ui/components/media/Avatar';
import { CheckBox, ListItem, Text } from '@/ui/kit';
import { MemberName } from '../Person';
import type { SessionArea } from '../records';
import type { AttendanceMember } from './actions';

interface AttendanceListProps {
  area: SessionArea;
  participants: AttendanceMember[];
  onSave: (members: AttendanceMember[], isAttended: boolean) => void;
}

/** A session's participants, with a tick for each who attended, and a row that ticks all of them. */
export function AttendanceList({ area, participants, onSave }: AttendanceListProps) {
  const texts = `screens.${area}.editAttendance` as const;
  const isAllAttended = participants.every(({ isAttended }) => isAttended);
  if (participants.length === 0) return <EmptyState text={t(`${texts}.noResult`)} />;
  return (
    <View>
      <Tickable
        label={t(`${texts}.allAttendance`)}
        isTicked={isAllAttended}
        onPress={() => onSave(participants, !isAllAttended)}
      >
        <Text muted>{t(`${texts}.allAttendance`)}</Text>
      </Tickable>
      {participants.map(member => (
        <Tickable
          key={member.memberId}
          label={member.pureName}
          isTicked={member.isAttended}
          onPress={() => onSave([member], !member.isAttended)}
        >
          <Avatar photo={member.photo} initials={member.avatarName} />
          <View style={{ flex: 1 }}>
            <MemberName member={member} />
          </View>
          <View style={styles.joined}>
            <Text>{member.joinedDate}</Text>
            <Text note>{t(`${texts}.joinDate`)}</Text>
          </View>
        </Tickable>
      ))}
    </View>
  );
}

interface TickableProps {
  label: string;
  isTicked: boolean;
  onPress: () => void;
  children: ReactNode;
}

/** A row that can be tapped anywhere. Keyboards and screen readers use its checkbox, which does the same. */
const Tickable = ({ label, isTicked, onPress, children }: TickableProps) => (
  <ListItem containsButtons tabIndex={-1} onPress={onPress} style={{ gap: 12 }}>
    <CheckBox checked={isTicked} onPress={onPress} accessibilityLabel={label} style={styles.box} />
    {children}
  </ListItem>
);

const styles = StyleSheet.create({
  box: { marginLeft: 0, marginRight: 0 },
  joined: { alignItems: 'flex-end', gap: 3 },
});
