import { ENTITY_TYPE, type EntityType } from '@/core/AppConstants';

export type GameId = number | string;
/** 0 for a regular game. Every other value means a playoff game. */
export type GameType = number | string;

export const entityTypeOf = (gameType: GameType): EntityType =>
  Number(gameType) === 0 ? ENTITY_TYPE.REGULARGAME : ENTITY_TYPE.PLAYOFFGAME;

export const gameEntity = (gameId: GameId, gameType: GameType) => ({
  entityId: gameId,
  entityType: entityTypeOf(gameType),
});

/** The key under which a game is stored. */
export const gameKey = (gameId: GameId, gameType: GameType) => `${gameId}@${gameType}`;

export interface GameRef {
  gameId: GameId;
  gameType: GameType;
}
/** Compares IDs and types as texts, because the server sends both numbers and texts. */
export const isSameGame = (one: GameRef, other: GameRef) =>
  gameKey(one.gameId, one.gameType) === gameKey(other.gameId, other.gameType);

/** The `key` of a game's pending calls. */
export const taskKey = (gameId: GameId, gameType: GameType) => `GAME|${gameKey(gameId, gameType)}`;
