import type { BroadcastData } from '@/core/store/broadcast';
import { isSameId } from '@/core/utils';
import type { challengeAnswered } from '../shared/broadcasts';
import type { ChallengeButton, LeagueTeamRow, TeamsViewModel } from './records';

const isTeam = (id: string | number) => (team: LeagueTeamRow) => isSameId(team.id, id);

const changeButtons = (
  viewModel: TeamsViewModel,
  matches: (team: LeagueTeamRow) => boolean,
  change: Partial<ChallengeButton>,
): TeamsViewModel => ({
  ...viewModel,
  divisionTeams: (viewModel.divisionTeams ?? []).map(division => ({
    ...division,
    teams: (division.teams ?? []).map(team =>
      team.mobileChallengeBtn && matches(team)
        ? { ...team, mobileChallengeBtn: { ...team.mobileChallengeBtn, ...change } }
        : team,
    ),
  })),
});

/** From now on, the button of the challenged team opens the challenge. */
export const markChallengeSent = (
  viewModel: TeamsViewModel,
  acceptorTeamId: string | number,
  challengeId: string | number,
) => changeButtons(viewModel, isTeam(acceptorTeamId), { challengeId, action: 2 });

/** After a challenge was deleted, its button opens a new one. After it was accepted, nobody can answer it any more. */
export function markChallengeAnswered(viewModel: TeamsViewModel, answer: BroadcastData<typeof challengeAnswered>) {
  const { challengeId, teamId, action, type } = answer;
  // The button of a received challenge is in the row of its sender. But `teamId` is the team that was challenged.
  const matches = (team: LeagueTeamRow) =>
    isTeam(teamId)(team) || isSameId(team.mobileChallengeBtn?.challengeId, challengeId);
  if (action === 'delete') return changeButtons(viewModel, matches, { challengeId: -1, action: 0 });
  return action === 'accept' && type === 0 ? changeButtons(viewModel, matches, { action: -1 }) : viewModel;
}
