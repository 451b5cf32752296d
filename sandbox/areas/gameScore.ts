import { CODES } from '../../src/core/AppConstants';
import type { GamePeriods, PeriodDetail } from '../../src/offline/gameRecord';
import type { ReportScoreView, ReportScoreVm, ScoreReply } from '../../src/screens/game/reportScore/actions';
import { ApiProblem, type Context, post } from '../router';
import { isCaptain, outcomeOf, periodsOf, school, scoreActionOf, sendTeamsOn, sportOf } from '../school';
import type { Game } from '../school/records';
import { screenView } from '../screenView';
import { ownTeamId, shownGame, sideOf } from './game';
import { scoreFields } from './team';

/** Captains report how their game has ended, and the other side confirms or disputes it. */

const [REPORT, CONFIRM] = [1, 2];

const winnerOf = (game: Game): string => String(outcomeOf(game) || '');

/** A game's periods, as its reports and its editors have them. */
export function gamePeriods(game: Game): GamePeriods {
  const { name, minutes } = sportOf(school.leagues.get(game.leagueId)).periods;
  const periods = periodsOf(game);
  return {
    periodCount: periods.length,
    periodName: name,
    periodDetails: periods.map(
      ({ score1, score2, isOvertime = false, seconds = minutes * 60 }, index): PeriodDetail => ({
        periodId: index + 1,
        periodNumber: isOvertime ? index + 1 - periods.filter(period => !period.isOvertime).length : index + 1,
        periodType: Number(isOvertime),
        periodTimeLength: seconds,
        team1Score: score1,
        team2Score: score2,
      }),
    ),
  };
}

function reportView(context: Context): ReportScoreVm {
  const game = shownGame(context, context.input.entityId);
  const member = context.requireMember();
  const [home, away] = [sideOf(game, 1), sideOf(game, 2)];
  return {
    action: scoreActionOf(game, ownTeamId(game, member), member.id),
    winner: winnerOf(game),
    winByForfeit: game.isWonByForfeit ?? null,
    team1Score: game.score1 ?? '',
    team2Score: game.score2 ?? '',
    team1Name: home.name,
    team2Name: away.name,
    team1Logo: home.logo,
    team2Logo: away.logo,
    gamePeriods: gamePeriods(game),
    winnerOptions: [
      { value: '1', text: home.name },
      { value: '2', text: away.name },
      { value: '3', text: 'Tie' },
    ],
  };
}

/** Does what a captain may do by now; the same call once more finds it done. */
const captainsStep = (
  path: string,
  isAllowed: (action: number, game: Game, teamId: string) => boolean,
  isDone: (game: Game) => boolean,
  step: (game: Game, teamId: string, input: Context['input']) => void,
) =>
  post(path, (context): ScoreReply => {
    const member = context.requireMember();
    const game = shownGame(context);
    const teamId = ownTeamId(game, member);
    if (!isCaptain(member.id, teamId)) throw new ApiProblem(CODES.ACCESS_VIOLATION, 'Only captains report scores.');
    if (isAllowed(scoreActionOf(game, teamId, member.id), game, teamId)) {
      step(game, teamId, context.input);
      sendTeamsOn();
    } else if (!isDone(game)) throw new ApiProblem(1, 'The score of this game can not be changed now.');
    const { gameScoreAction: action, gameResultStr } = scoreFields(game, teamId, member.id);
    return { action, gameResultStr: gameResultStr ?? '' };
  });

const score = (value: unknown) => (/^\d+$/.test(String(value ?? '')) ? Number(value) : null);

export const gameScore = [
  post('v3/views/mobile/games/loadreportscoreview', context =>
    screenView<ReportScoreView>(context, { reportScoreVm: reportView(context) }),
  ),

  captainsStep(
    'v3/games/reportscore',
    // A team puts its own report right until the other one has answered it.
    (action, game, teamId) => action === REPORT || game.reportedByTeamId === teamId,
    () => false,
    (game, teamId, input) => {
      const [score1, score2] = [score(input.team1Score), score(input.team2Score)];
      if (score1 === null || score2 === null) throw new ApiProblem(1, 'Please enter the final score of both teams.');
      if (!input.winner) throw new ApiProblem(1, 'Please choose the winner.');
      const isWonByForfeit = String(input.winByForfeit) === 'true';
      const reported = { score1, score2, isWonByForfeit, decision: undefined };
      if (winnerOf({ ...game, ...reported }) !== String(input.winner)) {
        throw new ApiProblem(1, 'The winner and the final score do not agree.');
      }
      // Whoever has kept the final score alone leaves them empty.
      const periods = periodsOf(game).map((period, index) => ({
        ...period,
        score1: score(input.periodDetails?.[index]?.team1Score),
        score2: score(input.periodDetails?.[index]?.team2Score),
      }));
      Object.assign(game, reported, { status: 2, reportedByTeamId: teamId, periods });
    },
  ),
  captainsStep(
    'v3/games/confirmscore',
    action => action === CONFIRM,
    game => game.status === 2 && !game.reportedByTeamId,
    game => {
      game.reportedByTeamId = null;
    },
  ),
  // Either captain can report it anew.
  captainsStep(
    'v3/games/disputescore',
    action => action === CONFIRM,
    game => game.status === 0,
    game =>
      void Object.assign(game, {
        status: 0,
        score1: null,
        score2: null,
        decision: undefined,
        reportedByTeamId: null,
        periods: undefined,
      }),
  ),
];
