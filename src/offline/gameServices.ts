import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { SessionValues } from '@/core/session/SessionValues';
import { editGame, type GameChange, type GameRequest, type GameView, keepingGame, loadGame } from './editGame';
import * as clock from './edits/clock';
import { saveFinalScore } from './edits/finalScore';
import * as roster from './edits/roster';
import * as stats from './edits/stats';
import { entityTypeOf, type GameId, type GameType } from './gameKeys';
import type { GameEditScoreVm } from './gameRecord';

/** The endpoints of game editing. A load shows the game as it stands on this device; an edit works without a connection. */

export const gameEntity = (gameId: GameId, gameType: GameType) => ({
  entityId: gameId,
  entityType: entityTypeOf(gameType),
});

type Load<View> = (gameId: GameId, gameType: GameType, onSuccess: OnSuccess<View>, onFailure: OnFailure) => void;

/** A view of its own endpoint: from this device where the game is stored, else from the server. */
const loadView =
  <View>(path: string, view: GameView<View>): Load<View> =>
  (gameId, gameType, onSuccess, onFailure) =>
    loadGame(
      gameId,
      gameType,
      view,
      (ok, fail) => ApiService.post(path, gameEntity(gameId, gameType), ok, fail),
      onSuccess,
      onFailure,
    );

const edit =
  <Request, Answer>(path: string, change: GameChange<Request, Answer>) =>
  (request: GameRequest & Request, onSuccess: OnSuccess<Answer>, onFailure: OnFailure) =>
    editGame(path, request, change, onSuccess, onFailure);

const WHOLE: GameView<GameEditScoreVm> = { gameOf: game => game, viewOf: game => game };

const id = (value: unknown) => encodeURIComponent(String(value));

const fetchGame = (
  networkId: unknown,
  gameId: GameId,
  gameType: GameType,
  onSuccess: OnSuccess<GameEditScoreVm>,
  onFailure: OnFailure,
) => {
  const path = `v3/me/networks/${id(networkId)}/views/editgamescore`;
  ApiService.get(path, { id: gameId, type: gameType }, onSuccess, onFailure);
};

/** The bare game, which the live score sheet and the final-score form work on. */
const gameOfSchool = {
  loadViewModel(
    networkId: unknown,
    gameId: GameId,
    gameType: GameType,
    onSuccess: OnSuccess<GameEditScoreVm>,
    onFailure: OnFailure,
  ) {
    const fetch = (ok: OnSuccess<GameEditScoreVm>, fail: OnFailure) => fetchGame(networkId, gameId, gameType, ok, fail);
    loadGame(gameId, gameType, WHOLE, fetch, onSuccess, onFailure);
  },
  /** Brings the game to this device. Edits that the server has yet to hear of stay as they are. */
  loadViewModelFromServer(
    networkId: unknown,
    gameId: GameId,
    gameType: GameType,
    onSuccess: OnSuccess<GameEditScoreVm>,
    onFailure: OnFailure,
  ) {
    fetchGame(networkId, gameId, gameType, keepingGame(gameId, gameType, WHOLE, onSuccess), onFailure);
  },
};

/** The live score sheet's edits name the school in their path. */
const editOfSchool =
  <Request, Answer>(path: string, change: GameChange<Request, Answer>) =>
  (networkId: unknown, request: GameRequest & Request, onSuccess: OnSuccess<Answer>, onFailure: OnFailure) =>
    editGame(`v3/me/networks/${id(networkId)}/games/${path}`, request, change, onSuccess, onFailure);

interface LiveActivityRecord extends GameRequest {
  /** One of the timeline's kinds. */
  action: number;
  data: object;
}

export const LiveScoreSheetService = {
  ...gameOfSchool,
  saveTeamStats: editOfSchool('live/teams/stats', stats.stepTeamStat),
  savePlayerStats: editOfSchool('live/players/stats', stats.stepPlayerStat),
  changeGameStats: editOfSchool('changeplayingstate', clock.changePlayingState),
  logLiveActivity: (record: LiveActivityRecord, onSuccess: OnSuccess, onFailure: OnFailure) => {
    const request = { ...record, data: JSON.stringify(record.data) };
    editGame('v3/games/logliveactivity', request, clock.logActivity, onSuccess, onFailure);
  },
  updateGameScoreWhenPeriodChange: edit('v3/games/updategamescorewhenperiodchange', clock.updateScoreWhenPeriodChanges),
  calcGameResult: edit('v3/games/calcgameresult', clock.calcGameResult),
  updatePeriodSetting: edit('v3/games/changeperiodtimelength', clock.changePeriodLength),
  changePeriod: edit('v3/games/changecurrentperiod', clock.changePeriod),
};

export const EditGameScoreService = { ...gameOfSchool, editGameScore: edit('v3/me/games/savescore', saveFinalScore) };

export interface EditGameView {
  editGameScoreVm: GameEditScoreVm;
}
const EDIT_VIEW: GameView<EditGameView> = {
  gameOf: ({ editGameScoreVm }) => editGameScoreVm,
  viewOf: editGameScoreVm => ({ editGameScoreVm }),
};
const loadScreenView = loadView('/v3/views/mobile/games/editgamescore', EDIT_VIEW);

export const ManageRostersService = { loadScreenView };

export const EditMemberStatsService = {
  loadScreenView,
  saveMemberStats: edit('/v3/games/savememberstats', stats.saveMemberStats),
};

export const EditJerseyNumberService = {
  loadScreenView,
  updateJerseyNumber: edit('/v3/teams/updatejerseynumber', roster.saveJerseyNumber),
  resetJerseyNumbers: edit('/v3/games/resetjerseynumbers', roster.resetJerseyNumbers),
};

export interface AttendanceView {
  editAttendanceVm: { gameEditScoreVm: GameEditScoreVm; isTeam1AllPlayed?: boolean; isTeam2AllPlayed?: boolean };
}
const ATTENDANCE_PATH = '/v3/views/mobile/games/editattendance';
const ATTENDANCE_VIEW: GameView<AttendanceView> = {
  gameOf: ({ editAttendanceVm }) => editAttendanceVm?.gameEditScoreVm,
  viewOf: gameEditScoreVm => ({ editAttendanceVm: { gameEditScoreVm } }),
};

export const GameEditAttendanceService = {
  loadScreenView: loadView(ATTENDANCE_PATH, ATTENDANCE_VIEW),
  /** After players were added, whom this device doesn't know yet. */
  loadScreenViewFromServer(
    gameId: GameId,
    gameType: GameType,
    onSuccess: OnSuccess<AttendanceView>,
    onFailure: OnFailure,
  ) {
    const keep = keepingGame(gameId, gameType, ATTENDANCE_VIEW, onSuccess);
    ApiService.post(ATTENDANCE_PATH, gameEntity(gameId, gameType), keep, onFailure);
  },
  updateTeamMembersAttendance: edit('/v3/games/saveplayersattendance', roster.saveAttendance),
};

export const RosterOrderService = { moveUpRosterOrder: edit('/v3/teams/moveuprosterorder', roster.moveUpRosterOrder) };

export const IsPlayingService = { updateIsPlaying: edit('/v3/games/updateisplaying', roster.updateIsPlaying) };

export interface GameCheckInView {
  swipeCardCheckInVm: { gameEditScoreVm: GameEditScoreVm };
}

/** With a connection the server checks in, since it alone knows waivers and payments; without one this device does. */
const checkIn =
  (path: string, change: GameChange<roster.CheckInRequest, roster.SwipePlayer>) =>
  (
    request: GameRequest & roster.CheckInRequest,
    onSuccess: OnSuccess<roster.SwipePlayer>,
    onFailure: OnFailure,
  ): void => {
    if (!SessionValues.get('isConnected')) {
      editGame(path, request, change, onSuccess, onFailure);
      return;
    }
    const gameOf = ({ gameEditScoreVm }: { gameEditScoreVm?: GameEditScoreVm }) => gameEditScoreVm;
    const { gameId, gameType } = request;
    ApiService.post(path, request, keepingGame(gameId, gameType, { gameOf }, onSuccess as OnSuccess), onFailure);
  };

const checkInService = (change: GameChange<roster.CheckInRequest, roster.SwipePlayer>) => ({
  loadScreenView: loadView<GameCheckInView>('/v3/views/mobile/games/swipecardcheckin', {
    gameOf: ({ swipeCardCheckInVm }) => swipeCardCheckInVm?.gameEditScoreVm,
    // What the desk needs to know may not have come with the game; without a connection it does without.
    viewOf: gameEditScoreVm =>
      gameEditScoreVm.swipeCheckInGameVmV2 || !SessionValues.get('isConnected')
        ? { swipeCardCheckInVm: { gameEditScoreVm } }
        : undefined,
  }),
  checkInPlayer: checkIn('/v4/games/checkinplayer', change),
  createAccountAndCheckInPlayer: checkIn('/v4/games/createandcheckinplayer', change),
});

export const GameScanCheckInService = checkInService(roster.checkInByCode);
export const GameSwipeCardCheckInService = checkInService(roster.checkInByCard);
