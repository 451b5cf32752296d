import { type Context, get, post } from '../router';
import {
  asDateTime,
  asLongDate,
  asTime,
  nameOf,
  networkOf,
  playerOf,
  rosterOf,
  school,
  sportOf,
  surfaceNames,
} from '../school';
import type { Game, SportStat } from '../school/records';
import { mayEdit, resultText, shownGame, sideOf } from './game';
import { gamePeriods } from './gameScore';

/** A game as the live score sheet and the other editors work on it. */

const PLAYER_AND_TEAM = 2;
const RESULTS = ['Home Win', 'Away Win', 'Tie'];

/** The first statistic of a sport makes the score. */
const statItem = ({ id, name }: SportStat, index: number, statValue: number) => ({
  statId: id,
  statName: name,
  statAcronym: name.slice(0, 3).toUpperCase(),
  statValue,
  addedPoints: index === 0 ? 1 : 0,
  statType: PLAYER_AND_TEAM,
  editorType: PLAYER_AND_TEAM,
  limitedVisibility: false,
  studentsNotEdit: true,
  statOrder: index,
});

function teamFields(game: Game, side: 1 | 2, stats: SportStat[]) {
  const { id, name, logo } = sideOf(game, side);
  const score = side === 1 ? game.score1 : game.score2;
  const roster = rosterOf(id);
  const countOf = (memberId: string, stat: SportStat) => game.stats.get(memberId)?.[stat.id] ?? 0;
  const members = roster.map(({ id: teamMemberId, memberId, jerseyNumber }, index) => {
    const { firstName, lastName, photo, memberships } = school.members.get(memberId);
    return {
      memberId,
      teamMemberId,
      teamId: id,
      firstName,
      lastName,
      photo,
      studentId: memberships[0]?.studentId ?? '',
      played: game.stats.has(memberId),
      isMemberPlaying: false,
      attendOrder: index + 1,
      jerseyNumber,
      stats: stats.map((stat, order) => statItem(stat, order, countOf(memberId, stat))),
    };
  });
  return {
    [`team${side}Id`]: id,
    [`team${side}Name`]: name,
    [`team${side}Logo`]: logo,
    [`team${side}Result`]: resultText(score),
    [`team${side}Score`]: score === null ? '' : String(score),
    [`team${side}Points`]: '',
    [`team${side}Fd`]: '0',
    [`team${side}GameMembers`]: members,
    [`team${side}Stats`]: stats.map((stat, order) =>
      statItem(
        stat,
        order,
        roster.reduce((sum, { memberId }) => sum + countOf(memberId, stat), 0),
      ),
    ),
  };
}

const resultOf = ({ score1, score2 }: Game) => {
  if (score1 === null || score2 === null) return 0;
  if (score1 === score2) return 3;
  return score1 > score2 ? 1 : 2;
};

export function gameEditView(context: Context, game: Game) {
  const member = context.requireMember();
  const league = school.leagues.get(game.leagueId);
  const { name: sportName, stats, periods } = sportOf(league);
  const { clock } = game;
  return {
    gameId: game.id,
    gameType: game.type,
    schoolId: networkOf(game),
    leagueId: league.id,
    leagueName: league.name,
    sportName,
    startDate: { date: asLongDate(game.start), time: asTime(game.start) },
    ...surfaceNames(game.surfaceId),
    currentUserInfo: { id: member.id, name: nameOf(member) },
    ...teamFields(game, 1, stats),
    ...teamFields(game, 2, stats),
    isSportAdmin: context.isStaff(networkOf(game)),
    isOfficialCanEdit: mayEdit(game, member),
    isTeam1Member: !!playerOf(member.id, game.team1Id),
    isTeam2Member: !!playerOf(member.id, game.team2Id),
    canInputStats: false,
    enableMemberPlayedTime: true,
    useJerseyNumbers: true,
    enableSwipeCard: true,
    teamFdOptions: [
      { value: '0', text: 'Played' },
      { value: '2', text: 'Forfeit' },
    ],
    gameResult: resultOf(game),
    gameResultOptions: RESULTS.map((text, index) => ({ value: index + 1, text })),
    isBestOfX: false,
    gamePeriods: gamePeriods(game),
    currentPeriodId: (clock?.period ?? 0) + 1,
    currentGameActions: clock?.state ?? (game.status === 2 ? 4 : 0),
    lastStartTime: clock ? asDateTime(clock.startedOn) : '',
    passedPlayedTime: clock?.playedSeconds ?? 0,
    defaultPeriodTimeLength: periods.minutes * 60,
    periodTimeCountType: false,
    comments: '',
  };
}

export const gameEdit = [
  get('/v3/me/networks/:networkId/views/editgamescore', context =>
    gameEditView(context, shownGame(context, context.input.id)),
  ),
  post('/v3/me/reportofflineproblem', context => {
    const { vmData, pendingTaskData } = context.input;
    const game = shownGame(context, context.input.entityId);
    school.problemReports.add({
      id: school.problemReports.nextNumber(),
      memberId: context.requireMember().id,
      networkId: networkOf(game),
      gameId: game.id,
      reportedOn: new Date(),
      vmData: String(vmData),
      pendingTaskData: String(pendingTaskData),
    });
  }),
];
