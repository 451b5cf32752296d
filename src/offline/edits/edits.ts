import { Logger } from '@/core/Logger';
import type { GameEditScoreVm } from '../gameRecord';
import * as clock from './clock';
import { finalScoreOf, saveFinalScore } from './finalScore';
import { Refusal } from './refusals';
import * as roster from './roster';
import * as stats from './stats';

/**
 * The functions that apply an edit to a game, by the end of the endpoint's path. "live/" means that a stat changes by a
 * step. They throw a `Refusal` if the edit isn't allowed.
 */
export const EDITS = {
  'live/teams/stats': stats.stepTeamStat,
  'live/players/stats': stats.stepPlayerStat,
  changeplayingstate: clock.changePlayingState,
  logliveactivity: clock.logActivity,
  updategamescorewhenperiodchange: clock.updateScoreWhenPeriodChanges,
  calcgameresult: clock.calcGameResult,
  changeperiodtimelength: clock.changePeriodLength,
  changecurrentperiod: clock.changePeriod,
  savescore: saveFinalScore,
  savememberstats: stats.saveMemberStats,
  saveplayersattendance: roster.saveAttendance,
  updatejerseynumber: roster.saveJerseyNumber,
  resetjerseynumbers: roster.resetJerseyNumbers,
  moveuprosterorder: roster.moveUpRosterOrder,
  updateisplaying: roster.updateIsPlaying,
  checkinplayer: roster.checkInByCode,
  createandcheckinplayer: roster.checkInByCode,
};
export type EditName = keyof typeof EDITS;

/** The request that an edit's function takes. */
export type EditRequest<Name extends EditName> = (typeof EDITS)[Name] extends (
  game: GameEditScoreVm,
  request: infer Request,
) => unknown
  ? Request
  : never;

/**
 * Some calls must contain more than the user has changed, because servers rely on it. These functions fill in the rest
 * from the game. They also leave out fields that only this device needs.
 */
const REQUEST_BUILDERS: Record<string, (game: GameEditScoreVm, request: any) => object> = {
  savescore: finalScoreOf,
  savememberstats: stats.memberStatsOf,
  changeplayingstate: clock.stateCallOf,
};

export const editNameOf = (path: string) => path.replace(/^.*?\/(games|teams)\//, '') as EditName;

/** Returns what is sent for an edit, filled in from the given state of the game. */
export const buildRequest = <Request extends object>(path: string, game: GameEditScoreVm, request: Request): Request =>
  (REQUEST_BUILDERS[editNameOf(path)]?.(game, request) as Request) ?? request;

/** Applies an edit again, to a newer state of the game. If it isn't allowed there, the server will refuse it, too. */
export function reapplyEdit(game: GameEditScoreVm, path: string, request: unknown): void {
  const change: ((game: GameEditScoreVm, request: any) => unknown) | undefined = EDITS[editNameOf(path)];
  try {
    change?.(game, request);
  } catch (failure) {
    if (!(failure instanceof Refusal)) Logger.throw(failure);
  }
}
