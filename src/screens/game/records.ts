import { ACTIVITY_TAG_TYPE, ENTITY_TYPE, type EntityType } from '@/core/AppConstants';

/** 0 a regular game, any other value one of a playoff. */
export type GameType = number;

/** What every row of a game opens its page with. The id can be a number or its text. */
export interface GameNavParams {
  gameId: number | string;
  gameType: GameType;
}

const isRegularGame = (gameType: GameType | string) => Number(gameType) === 0;
export const entityTypeOf = (gameType: GameType): EntityType =>
  isRegularGame(gameType) ? ENTITY_TYPE.REGULARGAME : ENTITY_TYPE.PLAYOFFGAME;

/** What a game's posts are tagged with. */
export const activityTagOf = (gameType: GameType) =>
  isRegularGame(gameType) ? ACTIVITY_TAG_TYPE.SPORT_GAME : ACTIVITY_TAG_TYPE.PLAYOFF_GAME;

/** Whether two notions of a game mean the same one: ids come as numbers and as texts. */
export const isSameGame = (one: GameNavParams, other: GameNavParams) =>
  String(one.gameId) === String(other.gameId) && String(one.gameType) === String(other.gameType);

export interface GameTeam {
  id: string;
  name: string;
  logo?: string;
}

/** What the server says of a game around every tab. The home team is team 1. */
export interface GameInfo extends GameNavParams {
  schoolId: string;
  teamHome: GameTeam;
  teamAway: GameTeam;
  /** "-" without a result. */
  team1Result: string;
  team2Result: string;
  /** 0 not started, 1 in progress, 2 final, 3 cancelled. */
  gameStatus: number;
  team1Support: number;
  team2Support: number;
  /** "yes|no|maybe|own answer"; empty when there is nothing to answer. */
  rsvpNote: string;
  /** The member's own team; empty when the member plays in neither. */
  belongTeamId: string;
  isUpcomingGame: boolean;
  showGameChatBox: boolean;
  startDate: { dateTime: string };
  endDate: { dateTime: string };
}
