import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { Jersey } from '@/ui/components/media/Jersey';
import { ListItem, Text } from '@/ui/kit';
import type { TeamRosterMember } from '../records';

const TEXTS = 'screens.team.views.roster';
/** The names of the roles, by `TeamRole`. */
const ROLES = ['Member', 'Co-Captain', 'Captain'] as const;

interface RosterRowProps {
  member: TeamRosterMember;
  showJerseyNumber?: boolean;
  onPress: () => void;
}

export const RosterRow = ({ member, showJerseyNumber, onPress }: RosterRowProps) => (
  <ListItem onPress={onPress} style={{ gap: 12 }}>
    {showJerseyNumber && <Jersey number={member.jerseyNumber ?? '#'} />}
    <Avatar photo={member.teamMemberImage} initials={member.avatarName} size={48} />
    <View style={styles.name}>
      <Text numberOfLines={2}>
        <Text style={member.shouldCrossOutName && styles.crossedOut}>{member.plainName}</Text>
        {member.nameSuffix}
      </Text>
      <Text note>{t(`${TEXTS}.${ROLES[member.teamRole] ?? 'Member'}`)}</Text>
    </View>
    <View style={{ gap: 3 }}>
      <Text xs rightAlign>
        {member.signDate?.date}
      </Text>
      <Text note rightAlign>
        {t(`${TEXTS}.JoinDate`)}
      </Text>
    </View>
  </ListItem>
);

const styles = StyleSheet.create({
  name: { flex: 1, gap: 3 },
  crossedOut: { textDecorationLine: 'line-through' },
});
