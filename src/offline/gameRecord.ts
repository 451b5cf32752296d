import { isNumeric } from '@/core/utils';
import type { GameId, GameType } from './gameKeys';

/** A stat of a team or a player, such as its fouls. The number 1 and the text '1' are different `statId`s. */
export interface GameStatItem {
  statId: number | string;
  statName?: string;
  statAcronym?: string;
  statValue?: number | string | null;
  /** The points that one unit adds to the team's score. */
  addedPoints?: number;
  /** One of `STAT`. */
  statType?: number;
  /** The lowest level that may change the stat: see `editorLevel`. */
  editorType?: number;
  limitedVisibility?: boolean;
  studentsNotEdit?: boolean;
  statOrder?: number;
  /** The team's count in each period, by the index of the period. Only the app has this field. */
  periodStat?: Record<string, number>;
}
export const STAT = { PLAYER: 0, TEAM: 1, BOTH: 2 } as const;

export interface GameMember {
  memberId: number | string;
  /** The ID of the player's membership in this team. */
  teamMemberId: number | string;
  teamId: number | string;
  firstName: string;
  lastName: string;
  /** The name as rosters show it. It may be crossed out, and `nameSuffix` may follow it. */
  plainName?: string;
  shouldCrossOutName?: boolean;
  nameSuffix?: string;
  photo?: string;
  studentId?: string;
  /** The player came to the game. */
  played?: boolean;
  /** The player is on court now. */
  isMemberPlaying?: boolean;
  /** The place in the team's order, from 1. It is 0 if the team has no order yet. */
  attendOrder?: number;
  jerseyNumber?: string;
  /** How many games the member has played. */
  gamePlayed?: number;
  stats?: GameStatItem[] | null;
}

export interface PeriodDetail {
  /** Negative for an overtime that the server hasn't saved yet: see `withLocalPeriodIds`. */
  periodId: number;
  periodNumber: number;
  /** `OVERTIME`, or 0. */
  periodType: number;
  /** In seconds. If it isn't above 0, the game's `defaultPeriodTimeLength` applies. */
  periodTimeLength?: number;
  team1Score?: number | string | null;
  team2Score?: number | string | null;
}

export const OVERTIME = 1;

export interface GamePeriods {
  periodCount: number;
  periodName: string;
  periodDetails?: PeriodDetail[] | null;
}

export interface GameOption {
  value: number | string;
  text: string;
}
/** Finds the option with a value. Upper and lower case, and numbers and texts, make no difference. */
export const optionOf = (options: GameOption[] | null | undefined, value: unknown) =>
  options?.find(option => String(option.value).toLowerCase() === String(value).toLowerCase());

/** The states of a game's clock. */
export const GamePlayingState = { NOT_STARTED: 0, PLAYING: 1, PAUSED: 2, RESUMED: 3, ENDED: 4 } as const;
export const GameResult = { TEAM1_WON: 1, TEAM2_WON: 2, TIE: 3, BOTH_LOST: 4, BOTH_WON: 6 } as const;
const OUTCOMES: Record<number, Record<Side, 'won' | 'lost'>> = {
  [GameResult.TEAM1_WON]: { 1: 'won', 2: 'lost' },
  [GameResult.TEAM2_WON]: { 1: 'lost', 2: 'won' },
  [GameResult.BOTH_LOST]: { 1: 'lost', 2: 'lost' },
  [GameResult.BOTH_WON]: { 1: 'won', 2: 'won' },
};
/** Whether a team has won or lost. Undefined for a tie, and for results that the app doesn't know. */
export const outcomeOf = (gameResult: unknown, side: Side) => OUTCOMES[Number(gameResult)]?.[side];

/** Everything that can be edited of a game: as the server last sent it, with this device's edits. */
export interface GameEditScoreVm {
  gameId: GameId;
  gameType: GameType;
  schoolId: number | string;
  leagueId?: number | string;
  sportName?: string;
  leagueName?: string;
  startDate?: { date: string; time: string };
  facilityName?: string;
  surfaceName?: string;
  currentUserInfo?: { id: number | string; name: string };
  /** The data for the check-in pages: the teams, the waiver, and the rules for reading cards and codes. */
  swipeCheckInGameVmV2?: any;
  /** The last known `swipeCheckInGameVmV2`, if the newest reply came without one. Only the app has this field. */
  _knownCheckIn?: any;

  team1Id: number | string;
  team2Id: number | string;
  team1Name: string;
  team2Name: string;
  team1Logo?: string;
  team2Logo?: string;
  team1Result?: string;
  team2Result?: string;
  team1GameMembers?: GameMember[] | null;
  team2GameMembers?: GameMember[] | null;

  /** The rights of the member who loaded the game. */
  isSportAdmin?: boolean;
  isOfficialCanEdit?: boolean;
  isTeam1Member?: boolean;
  isTeam2Member?: boolean;
  canInputStats?: boolean;
  /** The game has a clock, and knows who is on court. */
  enableMemberPlayedTime?: boolean;
  useJerseyNumbers?: boolean;
  enableSwipeCard?: boolean;

  team1Score?: string | number | null;
  team2Score?: string | number | null;
  /** Sportsmanship points. */
  team1Points?: string | number | null;
  team2Points?: string | number | null;
  team1Fd?: string | number | null;
  team2Fd?: string | number | null;
  teamFdOptions?: GameOption[] | null;
  gameResult?: number | string;
  gameResultOptions?: GameOption[] | null;
  /** The team that wins more periods wins the game. */
  isBestOfX?: boolean;
  team1Stats?: GameStatItem[] | null;
  team2Stats?: GameStatItem[] | null;
  gamePeriods?: GamePeriods | null;
  currentPeriodId?: number;
  /** The index of the period that was chosen last. Only the app has this field. */
  _currentPeriodIndex?: number;
  /** One of `GamePlayingState`. */
  currentGameActions?: number;
  /** When the clock was last started, or the period changed. A time without an offset is this device's local time. */
  lastStartTime?: string;
  /** How many seconds of the current period were played before `lastStartTime`, or in all if the clock is stopped. */
  passedPlayedTime?: number;
  currentPlayedTime?: number;
  vmGeneratedTime?: string;
  defaultPeriodTimeLength?: number;
  /** Whether the clock counts up. */
  periodTimeCountType?: number | boolean;
  comments?: string;
}

export type Side = 1 | 2;

export const sideOf = (game: GameEditScoreVm, teamId: unknown): Side | undefined =>
  ([1, 2] as const).find(side => game[`team${side}Id`] === teamId);

export const periodsOf = ({ gamePeriods }: GameEditScoreVm): PeriodDetail[] => gamePeriods?.periodDetails ?? [];

/** Returns the index of a period, or -1 if there is none. A negative ID stands for the overtime with that number. */
export const periodIndexOf = (game: GameEditScoreVm, periodId = 0): number =>
  periodsOf(game).findIndex(
    period => period.periodId === periodId || (period.periodType === OVERTIME && period.periodNumber === -periodId),
  );

/** The ID of every period that the server hasn't saved yet. */
export const NEW_PERIOD = -1;

/** New overtimes all have the ID `NEW_PERIOD`. On this device each one gets its negative number instead. */
export const withLocalPeriodIds = (periods: PeriodDetail[]): PeriodDetail[] =>
  periods.map(period => (period.periodId === NEW_PERIOD ? { ...period, periodId: -period.periodNumber } : period));

/** Reads a count. A number stays as it is. A text counts only if its value is above 0. */
export function parseCount(value: unknown): number {
  const number = Number(value);
  if (Number.isNaN(number)) return 0;
  return typeof value === 'number' || number > 0 ? number : 0;
}

/** Reads a score, without its fraction. Anything that isn't a number is 0. */
export const parseScore = (score: unknown): number => (isNumeric(score) ? Math.trunc(Number(score)) : 0);

/** Whether a team has scored, in a game or in a period. */
export const hasScore = ({ team1Score, team2Score }: Pick<PeriodDetail, 'team1Score' | 'team2Score'>): boolean =>
  parseScore(team1Score) > 0 || parseScore(team2Score) > 0;

export const mayEdit = ({ isSportAdmin, isOfficialCanEdit }: GameEditScoreVm) => !!isSportAdmin || !!isOfficialCanEdit;

/** 2 for staff and officials, 1 for the team's own members, 0 for everybody else. */
export function editorLevel(game: GameEditScoreVm, teamId: unknown): 0 | 1 | 2 {
  if (mayEdit(game)) return 2;
  const side = sideOf(game, teamId);
  return side && game[`isTeam${side}Member`] ? 1 : 0;
}

/** Works out a stat's count in each period from the periods' scores, unless other stats have scored, too. */
function countsByScore(game: GameEditScoreVm, side: Side, { statValue, addedPoints }: GameStatItem) {
  const counts = periodsOf(game).map(period => parseScore(period[`team${side}Score`]) / Number(addedPoints));
  const isAll = counts.reduce((sum, count) => sum + count, 0) === parseCount(statValue);
  return isAll ? Object.fromEntries(counts.entries()) : undefined;
}

/**
 * Copies the fields that only the app has from the stored game to the one that the server has sent. If others have
 * counted meanwhile, their counts are added to the current period.
 */
export function withLocalFields(game: GameEditScoreVm, stored?: GameEditScoreVm): GameEditScoreVm {
  const place = game.isBestOfX ? periodIndexOf(game, game.currentPeriodId) : -1;
  const remember = (side: Side) =>
    (game[`team${side}Stats`] ?? []).map(item => {
      const counts = place >= 0 && countsByScore(game, side, item);
      if (counts) return { ...item, periodStat: counts };
      const known = stored?.[`team${side}Stats`]?.find(({ statId }) => statId === item.statId);
      const count = parseCount(item.statValue);
      if (!known && place === 0) return { ...item, periodStat: { 0: count } };
      const periodStat = { ...(known ?? item).periodStat };
      const added = known ? count - parseCount(known.statValue) : 0;
      if (added && place >= 0) periodStat[place] = parseCount(periodStat[place]) + added;
      return { ...item, periodStat };
    });
  return {
    ...game,
    _currentPeriodIndex: game._currentPeriodIndex ?? stored?._currentPeriodIndex,
    _knownCheckIn: game.swipeCheckInGameVmV2 ? undefined : (stored?.swipeCheckInGameVmV2 ?? stored?._knownCheckIn),
    team1Stats: remember(1),
    team2Stats: remember(2),
  };
}
