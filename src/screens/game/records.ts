import { ACTIVITY_TAG_TYPE } from '@/core/AppConstants';

/** 0 a regular game, any other value one of a playoff. */
export type GameType = number;

/** What every row of a game opens its page with. The id can be a number or its text. */
export interface GameNavParams {
  gameId: number | string;
  gameType: GameType;
}

/** What a game's posts are tagged with. */
export const activityTagOf = (gameType: GameType) =>
  Number(gameType) === 0 ? ACTIVITY_TAG_TYPE.SPORT_GAME : ACTIVITY_TAG_TYPE.PLAYOFF_GAME;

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
