import { Logger } from '@/core/Logger';
import type { GameEditScoreVm } from '../gameRecord';
import * as clock from './clock';
import { finalScoreOf, saveFinalScore } from './finalScore';
import { Refusal } from './refusals';
import * as roster from './roster';
import * as stats from './stats';

/**
 * What each edit makes of a game, by what its endpoint's path ends with; "live/" begins a step of a count. What an edit
 * refuses, it throws.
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

/**
 * Some calls name more than the person has changed: servers rely on it. The rest of them is as the game has it. What only
 * this device is to know stays out of them.
 */
const WHOLE: Record<string, (game: GameEditScoreVm, request: any) => object> = {
  savescore: finalScoreOf,
  savememberstats: stats.memberStatsOf,
  changeplayingstate: clock.stateCallOf,
};

export const editNameOf = (path: string) => path.replace(/^.*?\/(games|teams)\//, '') as EditName;

/** What an edit's call says about a game that stands so. */
export const buildRequest = <Request extends object>(path: string, game: GameEditScoreVm, request: Request): Request =>
  (WHOLE[editNameOf(path)]?.(game, request) as Request) ?? request;

/** Makes an edit once more, on a newer state. What can't be done there the server will refuse too. */
export function reapplyEdit(game: GameEditScoreVm, path: string, request: unknown): void {
  const change: ((game: GameEditScoreVm, request: any) => unknown) | undefined = EDITS[editNameOf(path)];
  try {
    change?.(game, request);
  } catch (failure) {
    if (!(failure instanceof Refusal)) Logger.throw(failure);
  }
}
