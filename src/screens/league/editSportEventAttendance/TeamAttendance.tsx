import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { CheckBox, ListItem, Text, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { type AttendingTeam, EVERYBODY, type EventTeamMember, membersOf } from './actions';

interface TeamAttendanceProps {
  team: AttendingTeam;
  /** Whether the attendance of these members is being saved. */
  isSaving: (members: EventTeamMember[]) => boolean;
  onToggleTeam: (team: AttendingTeam) => void;
  onToggleMember: (member: EventTeamMember) => void;
}

/** Shows who in a team took part. The team's own checkbox changes all members. */
export const TeamAttendance = ({ team, isSaving, onToggleTeam, onToggleMember }: TeamAttendanceProps) => (
  <View style={[styles.card, isSaving(membersOf(team)) && styles.saving]}>
    <ListItem containsButtons onPress={() => onToggleTeam(team)} style={styles.row}>
      <CheckBox
        checked={team.teamCheckStatus === EVERYBODY}
        onPress={() => onToggleTeam(team)}
        aria-label={team.teamName}
        style={{ marginLeft: 0, marginRight: 0 }}
      />
      <Thumbnail source={team.teamLogo} style={AppStyles.smallAvatarBorder} />
      <Text strong numberOfLines={2} style={{ flex: 1 }}>
        {team.teamName}
      </Text>
    </ListItem>
    {team.teamMembers?.map(member => (
      <ListItem
        containsButtons
        key={member.memberId}
        onPress={() => onToggleMember(member)}
        style={[styles.row, isSaving([member]) && styles.saving]}
      >
        <CheckBox
          checked={member.isPlayed}
          onPress={() => onToggleMember(member)}
          aria-label={member.plainName}
          style={{ marginLeft: 24, marginRight: 0 }}
        />
        <Avatar photo={member.photo} />
        <Text style={{ flex: 1 }}>
          <Text style={member.shouldCrossOutName && { textDecorationLine: 'line-through' }}>{member.plainName}</Text>
          {member.nameSuffix}
        </Text>
      </ListItem>
    ))}
    {!team.teamMembers?.length && (
      <Text muted center style={{ padding: 20 }}>
        {t('screens.league.editSportEventAttendance.noMembers')}
      </Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  card: { marginBottom: 8, backgroundColor: '#fff' },
  row: { gap: 12 },
  saving: { opacity: 0.5 },
});
