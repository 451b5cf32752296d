import { t } from '@/i18n';
import { AnswerButtons } from '@/ui/components/lists/AnswerButtons';
import { Text } from '@/ui/kit';
import type { ActiveTeamEntry } from '../../shared/member/records';
import { TeamCard } from './TeamCard';
import { TeamHead } from './TeamHead';

interface RequestRowProps {
  team: ActiveTeamEntry;
  onResend: (teamId: string) => void;
  onCancel: (teamId: string) => void;
  isResending?: boolean;
  isCancelling?: boolean;
}

/** The member's own request to join a team, which nobody has answered yet. */
export const RequestRow = ({ team, onResend, onCancel, isResending, isCancelling }: RequestRowProps) => (
  <TeamCard>
    <Text warning style={{ padding: 12, paddingBottom: 0 }}>
      {t('screens.member.teams.pendingRequest')}
    </Text>
    <TeamHead team={team} league={team} />
    <AnswerButtons
      answers={[
        {
          text: t('screens.member.teams.resend'),
          variant: 'success',
          onPress: () => onResend(team.teamId),
          isBusy: isResending,
        },
        {
          text: t('screens.member.teams.cancel'),
          variant: 'danger',
          onPress: () => onCancel(team.teamId),
          isBusy: isCancelling,
        },
      ]}
    />
  </TeamCard>
);
