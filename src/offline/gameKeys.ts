import { ENTITY_TYPE, type EntityType } from '@/core/AppConstants';

export type GameId = number | string;
/** 0 for a regular game; every other value stands for one of a playoff. */
export type GameType = number | string;

export const entityTypeOf = (gameType: GameType): EntityType =>
  Number(gameType) === 0 ? ENTITY_TYPE.REGULARGAME : ENTITY_TYPE.PLAYOFFGAME;

export const gameEntity = (gameId: GameId, gameType: GameType) => ({
  entityId: gameId,
  entityType: entityTypeOf(gameType),
});

/** Under which a game's record is stored. */
export const gameKey = (gameId: GameId, gameType: GameType) => `${gameId}@${gameType}`;

export interface GameRef {
  gameId: GameId;
  gameType: GameType;
}
/** Whether two notions of a game mean the same one: ids come as numbers and as texts. */
export const isSameGame = (one: GameRef, other: GameRef) =>
  gameKey(one.gameId, one.gameType) === gameKey(other.gameId, other.gameType);

/** Names the game that a waiting call belongs to. */
export const taskKey = (gameId: GameId, gameType: GameType) => `GAME|${gameKey(gameId, gameType)}`;
