import { endpoint, get, post } from '@/core/api/endpoint';
import type { GameId, GameType } from '@/offline/gameKeys';
import type { GameInfo } from './records';

/** The member's rights in the game, and the game's features. */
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
  loadViewModel: endpoint((gameId: GameId, gameType: GameType, view: string) =>
    get<GameDefaultViewReply>(
      `/v3/views/mobile/games/default/${encodeURIComponent(view)}?id=${encodeURIComponent(gameId)}`,
      { gameType },
    ),
  ),
  supportGameTeam: endpoint((gameId: GameId, gameType: GameType, isHomeTeam: boolean, schoolId: string) =>
    get('/v3/games/supportteam', { gameId, gameType, isHomeTeam, schoolId }),
  ),
  getGameConversation: endpoint((gameId: GameId, gameType: GameType) =>
    post<GameConversation>('/v3/games/getgamechat', { gameId, gameType }),
  ),
};
