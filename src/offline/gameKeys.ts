import { ENTITY_TYPE, type EntityType } from '@/core/AppConstants';
import { StoreManager } from '@/core/store/StoreManager';

export type GameId = number | string;
/** 0 for a regular game; every other value stands for one of a playoff. */
export type GameType = number | string;

export const entityTypeOf = (gameType: GameType): EntityType =>
  Number(gameType) === 0 ? ENTITY_TYPE.REGULARGAME : ENTITY_TYPE.PLAYOFFGAME;

/** Under which a game's record is stored. */
export const gameKey = (gameId: GameId, gameType: GameType) => `${gameId}@${gameType}`;

interface NamedGame {
  gameId: GameId;
  gameType: GameType;
}
/** Whether two notions of a game mean the same one: ids come as numbers and as texts. */
export const isSameGame = (one: NamedGame, other: NamedGame) =>
  gameKey(one.gameId, one.gameType) === gameKey(other.gameId, other.gameType);

/** Names the game that a waiting call belongs to. */
export const taskKey = (gameId: GameId, gameType: GameType) => `GAME|${gameKey(gameId, gameType)}`;

function gameOfTaskKey(key = ''): { gameId: string; gameType: string } | null {
  const parts = key.split('|')[1]?.split('@') ?? [];
  return parts.length === 2 ? { gameId: parts[0]!, gameType: parts[1]! } : null;
}

/** Whoever shows how many calls of a game wait counts them again. */
export const GAME_PENDING_TASK_COUNT_CHANGE = 'screens.offline.offlineGameHome.pendingTaskCountChange';

export function informGamePendingTaskCountChange(key?: string): void {
  const data = gameOfTaskKey(key);
  if (data) StoreManager.getStore().dispatch({ type: GAME_PENDING_TASK_COUNT_CHANGE, data });
}
