import { StyleSheet } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { shortDate } from '@/core/utils/dates';
import { t } from '@/i18n';
import { AnswerButtons } from '@/ui/components/lists/AnswerButtons';
import { Pressable, Text } from '@/ui/kit';
import type { TeamInvitationItem } from '../../shared/member/records';
import { TeamCard } from './TeamCard';
import { openLeague, openTeam, TeamHead } from './TeamHead';

interface InvitationCardProps {
  invitation: TeamInvitationItem;
  onDeny: (id: string) => void;
  isDenying?: boolean;
}

/** An invitation to a team. "Confirm" opens the page on which members join a team. */
export function InvitationCard({ invitation, onDeny, isDenying }: InvitationCardProps) {
  const { id, team, message, invitedDate } = invitation;
  const join = () => NavigationService.navigateToPage(Routes.app.joinTeam, { teamId: team.id });
  return (
    <TeamCard>
      <Pressable onPress={() => openLeague(team.league.id)} style={styles.header}>
        <Text numberOfLines={1} style={styles.league}>
          {team.league.name}
        </Text>
        <Text xs warning>
          {t('screens.member.teams.pendingInvitation')}
        </Text>
      </Pressable>
      {/* Not for keyboards, because the team's name opens the same page. */}
      <Pressable containsButtons tabIndex={-1} onPress={() => openTeam(team.id)}>
        <TeamHead team={{ teamId: team.id, teamName: team.name, teamLogo: team.logo, sportName: team.sport.name }}>
          <Text note>{[message, shortDate(invitedDate)].filter(Boolean).join('  ')}</Text>
        </TeamHead>
      </Pressable>
      <AnswerButtons
        answers={[
          { text: t('screens.member.teams.confirm'), variant: 'success', onPress: join },
          { text: t('screens.member.teams.deny'), variant: 'danger', onPress: () => onDeny(id), isBusy: isDenying },
        ]}
      />
    </TeamCard>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12, paddingBottom: 0 },
  league: { flex: 1 },
});
