import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, ListItem, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { TeamRosterMember } from '../records';

const TEXTS = 'screens.team.views.roster';
/** By `TeamRole`. */
const ROLES = ['Member', 'Co-Captain', 'Captain'] as const;

interface RosterRowProps {
  member: TeamRosterMember;
  showJerseyNumber?: boolean;
  onPress: () => void;
}

export const RosterRow = ({ member, showJerseyNumber, onPress }: RosterRowProps) => (
  <ListItem onPress={onPress} style={{ gap: 12 }}>
    {showJerseyNumber && (
      <View style={styles.jersey}>
        <Icon name="shirt" style={{ fontSize: 36, color: AppColors.brand.primaryLight }} />
        <Text xs strong style={styles.number}>
          {member.jerseyNumber ?? '#'}
        </Text>
      </View>
    )}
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
  jersey: { width: 36, alignItems: 'center', justifyContent: 'center' },
  number: { position: 'absolute', color: '#fff' },
  name: { flex: 1, gap: 3 },
  crossedOut: { textDecorationLine: 'line-through' },
});
