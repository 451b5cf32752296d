import type { ChallengeButton, LeagueTeamRow, TeamsViewModel } from './records';

/** An answer to a challenge, as the challenge screen has sent it. */
interface HandleChallengeRequestVO {
  teamId: string;
  action: string;
  /** 0 a challenge that the team received, 1 one that it sent. */
  type: number;
}

const isTeam = (id: string) => (team: LeagueTeamRow) => String(team.id) === String(id);

const changeButton = (viewModel: TeamsViewModel, teamId: string, change: Partial<ChallengeButton>): TeamsViewModel => ({
  ...viewModel,
  divisionTeams: viewModel.divisionTeams.map(division => ({
    ...division,
    teams: division.teams.map(team =>
      team.mobileChallengeBtn && isTeam(teamId)(team)
        ? { ...team, mobileChallengeBtn: { ...team.mobileChallengeBtn, ...change } }
        : team,
    ),
  })),
});

export const hasTeam = ({ divisionTeams }: TeamsViewModel, teamId: string) =>
  divisionTeams.some(({ teams }) => teams.some(isTeam(teamId)));

/** The button of a team that was challenged opens the challenge from now on. */
export const sendChallenge = (viewModel: TeamsViewModel, acceptorTeamId: string, challengeId: string | number) =>
  changeButton(viewModel, acceptorTeamId, { challengeId, action: 2 });

/** Once a challenge is gone the button opens a new one. */
export function answerChallenge(viewModel: TeamsViewModel, { teamId, action, type }: HandleChallengeRequestVO) {
  if (action === 'delete') return changeButton(viewModel, teamId, { challengeId: -1, action: 0 });
  return action === 'accept' && type === 0 ? changeButton(viewModel, teamId, { action: -1 }) : viewModel;
}
