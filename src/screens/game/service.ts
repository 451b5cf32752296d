import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import type { GameInfo, GameNavParams, GameType } from './records';

type GameId = GameNavParams['gameId'];

/** What the member may do with a game, and what the game has. */
export interface GameFlags {
  isSportAdmin: boolean;
  isOfficialCanEdit: boolean;
  useJerseyNumbers: boolean;
  enableSwipeCard: boolean;
  enableActivityFeed: boolean;
}

export interface GameDefaultViewReply extends GameFlags {
  view: string;
  viewModel: any;
  gameInfo: GameInfo;
}

export interface GameConversation {
  conversationId: string;
  subject: string;
  isConversationMember: boolean;
}

export const GameDefaultService = {
  loadViewModel(
    gameId: GameId,
    gameType: GameType,
    view: string,
    onSuccess: OnSuccess<GameDefaultViewReply>,
    onFailure: OnFailure,
  ) {
    const path = `/v3/views/mobile/games/default/${encodeURIComponent(view)}?id=${encodeURIComponent(gameId)}`;
    ApiService.get(path, { gameType }, onSuccess, onFailure);
  },
  supportGameTeam(
    gameId: GameId,
    gameType: GameType,
    isHomeTeam: boolean,
    schoolId: string,
    onSuccess: OnSuccess,
    onFailure: OnFailure,
  ) {
    ApiService.get('/v3/games/supportteam', { gameId, gameType, isHomeTeam, schoolId }, onSuccess, onFailure);
  },
  getGameConversation(
    gameId: GameId,
    gameType: GameType,
    onSuccess: OnSuccess<GameConversation>,
    onFailure: OnFailure,
  ) {
    ApiService.post('/v3/games/getgamechat', { gameId, gameType }, onSuccess, onFailure);
  },
};
