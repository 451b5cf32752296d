import dayjs from 'dayjs';
import { type Context, get, post } from '../router';
import {
  asInstant,
  asLongDate,
  asTime,
  gamesOf,
  gamesWhere,
  hasPlayed,
  nameOf,
  networkOf,
  outcomeOf,
  playerOf,
  resultText,
  rosterOf,
  school,
  sportOf,
  surfaceNames,
} from '../school';
import type { Game, Player, SportStat } from '../school/records';
import { screenView } from '../screenView';
import { mayEdit, shownGame, sideOf } from './game';
import { gamePeriods } from './gameScore';
import { checkInView } from './sessionCheckIn';

/** A game as the live score sheet and the other editors work on it. */

const PLAYER_AND_TEAM = 2;
const FINAL = 2;
const RESULTS = { 1: 'Home Win', 2: 'Away Win', 3: 'Tie', 4: 'Both Lost', 6: 'Both Won' };

const ACRONYMS: { [name: string]: string } = { Points: 'PTS', Assists: 'AST' };

/** The first statistic of a sport makes the score. */
const statItem = ({ id, name }: SportStat, index: number, statValue: number) => ({
  statId: id,
  statName: name,
  statAcronym: ACRONYMS[name] ?? name.slice(0, 3).toUpperCase(),
  statValue,
  addedPoints: index === 0 ? 1 : 0,
  statType: PLAYER_AND_TEAM,
  editorType: PLAYER_AND_TEAM,
  limitedVisibility: false,
  studentsNotEdit: true,
  statOrder: index,
});

const orderOf = ({ courtOrder }: Player, index: number) => courtOrder ?? index + 1;

/** A team's players in the order in which they come on court. */
export const courtOrderOf = (teamId: string) =>
  rosterOf(teamId)
    .map((player, index) => ({ player, attendOrder: orderOf(player, index) }))
    .sort((one, other) => one.attendOrder - other.attendOrder);

function teamFields(game: Game, side: 1 | 2, stats: SportStat[], isEditor: boolean) {
  const { id, name, logo } = sideOf(game, side);
  const score = side === 1 ? game.score1 : game.score2;
  const roster = courtOrderOf(id);
  const finished = gamesOf(id).filter(({ status }) => status === FINAL);
  const countOf = (memberId: string, { id: statId }: SportStat) => game.stats.get(memberId)?.[statId] ?? 0;
  const teamCount = (stat: SportStat) =>
    roster.reduce((sum, { player }) => sum + countOf(player.memberId, stat), game.teamStats?.get(id)?.[stat.id] ?? 0);
  return {
    [`team${side}Id`]: id,
    [`team${side}Name`]: name,
    [`team${side}Logo`]: logo,
    [`team${side}Result`]: resultText(game, side),
    [`team${side}Score`]: score === null ? '' : String(score),
    [`team${side}Points`]: game.notes?.[`team${side}Points`] ?? '',
    [`team${side}Fd`]: game.notes?.[`team${side}Fd`] ?? '0',
    [`team${side}GameMembers`]: roster.map(({ player, attendOrder }) => {
      const { memberId, jerseyNumber } = player;
      const { firstName, lastName, photo, memberships } = school.members.get(memberId);
      return {
        memberId,
        teamMemberId: player.id,
        teamId: id,
        firstName,
        lastName,
        photo,
        studentId: (isEditor && memberships[0]?.studentId) || '',
        played: hasPlayed(game, memberId),
        gamePlayed: finished.filter(one => hasPlayed(one, memberId)).length,
        isMemberPlaying: !!game.onCourt?.has(memberId),
        attendOrder,
        jerseyNumber,
        stats: stats.map((stat, order) => statItem(stat, order, countOf(memberId, stat))),
      };
    }),
    [`team${side}Stats`]: stats.map((stat, order) => statItem(stat, order, teamCount(stat))),
  };
}

const isEditorOf = (context: Context, game: Game) =>
  mayEdit(game, context.requireMember()) || context.isStaff(networkOf(game));

export function gameEditView(context: Context, game: Game) {
  const member = context.requireMember();
  const league = school.leagues.get(game.leagueId);
  const { name: sportName, stats, periods } = sportOf(league);
  const { clock } = game;
  const isEditor = isEditorOf(context, game);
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
    ...teamFields(game, 1, stats, isEditor),
    ...teamFields(game, 2, stats, isEditor),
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
    gameResult: (game.status === FINAL && outcomeOf(game)) || undefined,
    gameResultOptions: Object.entries(RESULTS).map(([value, text]) => ({ value: Number(value), text })),
    isBestOfX: !!periods.decide,
    gamePeriods: gamePeriods(game),
    currentPeriodId: (clock?.period ?? 0) + 1,
    currentGameActions: clock?.state ?? (game.status === FINAL ? 4 : 0),
    lastStartTime: clock ? asInstant(clock.startedOn) : '',
    passedPlayedTime: clock?.playedSeconds ?? 0,
    defaultPeriodTimeLength: periods.minutes * 60,
    periodTimeCountType: false,
    comments: game.notes?.comments ?? '',
    swipeCheckInGameVmV2: {
      ...checkInView(school.networks.get(networkOf(game))),
      teams: ([1, 2] as const).map(side => sideOf(game, side)),
    },
  };
}

/** The games of some days that the member may edit, for a device that will have no connection there. */
function gamesToTake(context: Context) {
  context.requireMember();
  const { start, end } = context.input;
  const [first, last] = [dayjs(start).startOf('day').toDate(), dayjs(end).endOf('day').toDate()];
  return gamesWhere(game => game.start >= first && game.start <= last && !!game.team1Id && isEditorOf(context, game));
}

export const gameEdit = [
  get('/v3/me/networks/:networkId/views/editgamescore', context =>
    gameEditView(context, shownGame(context, context.input.id)),
  ),
  get('/v3/me/offline/downloadgamevm', context => gamesToTake(context).map(game => gameEditView(context, game))),
  post('/v3/views/mobile/games/editgamescore', context =>
    screenView(context, { editGameScoreVm: gameEditView(context, shownGame(context, context.input.entityId)) }),
  ),
  post('/v3/views/mobile/games/editattendance', context =>
    screenView(context, {
      editAttendanceVm: { gameEditScoreVm: gameEditView(context, shownGame(context, context.input.entityId)) },
    }),
  ),

  post('/v3/me/reportofflineproblem', context => {
    const { vmData, pendingTaskData } = context.input;
    const game = shownGame(context, context.input.entityId);
    school.problemReports.add({
      id: school.problemReports.nextNumber(),
      memberId: context.requireMember().id,
      networkId: networkOf(game),
      gameId: game.id,
      gameType: game.type,
      reportedOn: new Date(),
      vmData: String(vmData),
      pendingTaskData: String(pendingTaskData),
    });
  }),
];
