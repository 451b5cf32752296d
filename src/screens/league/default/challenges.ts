import type { ChallengeButton, LeagueTeamRow, TeamsViewModel } from './records';

/** An answer to a challenge, as the challenge screen has sent it. */
interface HandleChallengeRequestVO {
  challengeId: number | string;
  teamId: string;
  action: string;
  /** 0 a challenge that the team received, 1 one that it sent. */
  type: number;
}

const isTeam = (id: string) => (team: LeagueTeamRow) => String(team.id) === String(id);

const changeButtons = (
  viewModel: TeamsViewModel,
  isMeant: (team: LeagueTeamRow) => boolean,
  change: Partial<ChallengeButton>,
): TeamsViewModel => ({
  ...viewModel,
  divisionTeams: viewModel.divisionTeams.map(division => ({
    ...division,
    teams: division.teams.map(team =>
      team.mobileChallengeBtn && isMeant(team)
        ? { ...team, mobileChallengeBtn: { ...team.mobileChallengeBtn, ...change } }
        : team,
    ),
  })),
});

export const hasTeam = ({ divisionTeams }: TeamsViewModel, teamId: string) =>
  divisionTeams.some(({ teams }) => teams.some(isTeam(teamId)));

/** The button of a team that was challenged opens the challenge from now on. */
export const sendChallenge = (viewModel: TeamsViewModel, acceptorTeamId: string, challengeId: string | number) =>
  changeButtons(viewModel, isTeam(acceptorTeamId), { challengeId, action: 2 });

/** Once a challenge is gone the button opens a new one. */
export function answerChallenge(viewModel: TeamsViewModel, answer: HandleChallengeRequestVO) {
  const { challengeId, teamId, action, type } = answer;
  // A received challenge stands beside the team that sent it, while the answer names the one that was challenged.
  const isMeant = (team: LeagueTeamRow) =>
    isTeam(teamId)(team) || String(team.mobileChallengeBtn?.challengeId) === String(challengeId);
  if (action === 'delete') return changeButtons(viewModel, isMeant, { challengeId: -1, action: 0 });
  return action === 'accept' && type === 0 ? changeButtons(viewModel, isMeant, { action: -1 }) : viewModel;
}
