import { isNumeric } from '@/core/utils';
import type { GameId, GameType } from './gameKeys';

/** A team's or a player's count of something. Ids are compared exactly. */
export interface GameStatItem {
  statId: number | string;
  statName?: string;
  statAcronym?: string;
  statValue?: number | string | null;
  /** What one unit adds to the team's score. */
  addedPoints?: number;
  /** One of `STAT`. */
  statType?: number;
  /** The least editor level that may change it: see `editorLevel`. */
  editorType?: number;
  limitedVisibility?: boolean;
  studentsNotEdit?: boolean;
  statOrder?: number;
  /** A team's sums by the period's place, kept by the app alone. */
  periodStat?: Record<string, number>;
}
export const STAT = { PLAYER: 0, TEAM: 1, BOTH: 2 } as const;

export interface GameMember {
  memberId: number | string;
  /** The member's place in the team. */
  teamMemberId: number | string;
  teamId: number | string;
  firstName: string;
  lastName: string;
  /** How the rosters write the name: a player who is out is crossed out, and a note may follow. */
  plainName?: string;
  shouldCrossOutName?: boolean;
  nameSuffix?: string;
  photo?: string;
  studentId?: string;
  /** Came to the game. */
  played?: boolean;
  /** Is on court now. */
  isMemberPlaying?: boolean;
  /** From 1; 0 where the team has no order yet. */
  attendOrder?: number;
  jerseyNumber?: string;
  /** How many games the member has played. */
  gamePlayed?: number;
  stats?: GameStatItem[] | null;
}

export interface PeriodDetail {
  /** Below 0 for an overtime that the server has yet to save: see `namedPeriods`. */
  periodId: number;
  periodNumber: number;
  /** `OVERTIME`, or 0. */
  periodType: number;
  /** In seconds; not above 0 means the game's `defaultPeriodTimeLength`. */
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
/** The option that a value of the server means, however it is written. */
export const optionOf = (options: GameOption[] | null | undefined, value: unknown) =>
  options?.find(option => String(option.value).toLowerCase() === String(value).toLowerCase());

/** Where a game's clock stands. */
export const GamePlayingState = { NOT_STARTED: 0, PLAYING: 1, PAUSED: 2, RESUMED: 3, ENDED: 4 } as const;
export const GameResult = { TEAM1_WON: 1, TEAM2_WON: 2, TIE: 3, BOTH_LOST: 4, BOTH_WON: 6 } as const;
const OUTCOMES: Record<number, Record<Side, 'won' | 'lost'>> = {
  [GameResult.TEAM1_WON]: { 1: 'won', 2: 'lost' },
  [GameResult.TEAM2_WON]: { 1: 'lost', 2: 'won' },
  [GameResult.BOTH_LOST]: { 1: 'lost', 2: 'lost' },
  [GameResult.BOTH_WON]: { 1: 'won', 2: 'won' },
};
/** What a result means for a team; nothing for a tie, and for the server's further kinds. */
export const outcomeOf = (gameResult: unknown, side: Side) => OUTCOMES[Number(gameResult)]?.[side];

/** Everything that is edited of a game, as the server last sent it, with the edits made on this device since. */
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
  /** What the check-in pages need: the teams, the waiver and the rules that read a card or a code. */
  swipeCheckInGameVmV2?: any;
  /** The same as it was known last, where the newest record came without it; kept by the app alone. */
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

  /** What the member who loaded the game may do with it. */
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
  /** Whoever wins more periods wins the game. */
  isBestOfX?: boolean;
  team1Stats?: GameStatItem[] | null;
  team2Stats?: GameStatItem[] | null;
  gamePeriods?: GamePeriods | null;
  currentPeriodId?: number;
  /** The place of the period chosen last, kept by the app alone. */
  _currentPeriodIndex?: number;
  /** One of `GamePlayingState`. */
  currentGameActions?: number;
  /** When the clock was started last. Without an offset it is the time of this device. */
  lastStartTime?: string;
  /** In seconds, of the current period, until `lastStartTime`. */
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

/** The place of the period that an edit is about; -1 where it names none. An id below 0 is the number of an overtime. */
export const periodIndexOf = (game: GameEditScoreVm, periodId = 0): number =>
  periodsOf(game).findIndex(
    period => period.periodId === periodId || (period.periodType === OVERTIME && period.periodNumber === -periodId),
  );

/** The id of every period that the server has yet to save. */
export const NEW_PERIOD = -1;

/** New overtimes all have the same id; on this device their number tells them apart. */
export const namedPeriods = (periods: PeriodDetail[]): PeriodDetail[] =>
  periods.map(period => (period.periodId === NEW_PERIOD ? { ...period, periodId: -period.periodNumber } : period));

/** Numbers stay; of anything else only what reads as more than nothing counts. */
export function parseCount(value: unknown): number {
  const number = Number(value);
  if (Number.isNaN(number)) return 0;
  return typeof value === 'number' || number > 0 ? number : 0;
}

/** A score without its fraction; what is no number counts as none. */
export const parseScore = (score: unknown): number => (isNumeric(score) ? Math.trunc(Number(score)) : 0);

export const mayEdit = ({ isSportAdmin, isOfficialCanEdit }: GameEditScoreVm) => !!isSportAdmin || !!isOfficialCanEdit;

/** 2 for staff and officials, 1 for the team's own members, 0 for everybody else. */
export function editorLevel(game: GameEditScoreVm, teamId: unknown): 0 | 1 | 2 {
  if (mayEdit(game)) return 2;
  const side = sideOf(game, teamId);
  return side && game[`isTeam${side}Member`] ? 1 : 0;
}

/** A count in each period, as far as the periods' scores tell: they do where nothing else has scored. */
function countsByScore(game: GameEditScoreVm, side: Side, { statValue, addedPoints }: GameStatItem) {
  const counts = periodsOf(game).map(period => parseScore(period[`team${side}Score`]) / Number(addedPoints));
  const isAll = counts.reduce((sum, count) => sum + count, 0) === parseCount(statValue);
  return isAll ? Object.fromEntries(counts.entries()) : undefined;
}

/**
 * What the app alone knows of the periods goes on with the server's next record of the same game, as does what the
 * check-in pages need. What others have counted since belongs to the period that runs.
 */
export function withPeriodMemory(game: GameEditScoreVm, stored?: GameEditScoreVm): GameEditScoreVm {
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
