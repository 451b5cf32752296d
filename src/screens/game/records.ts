import { ACTIVITY_TAG_TYPE } from '@/core/AppConstants';

/** The parameters that open a game's pages. The ID is a number, or the same number as a string. */
export interface GameNavParams {
  gameId: number | string;
  /** 0 is a regular game. Any other value is a game of a playoff. */
  gameType: number;
}

/** The tag of the posts in a game's feed. */
export const activityTagOf = (gameType: number) =>
  Number(gameType) === 0 ? ACTIVITY_TAG_TYPE.SPORT_GAME : ACTIVITY_TAG_TYPE.PLAYOFF_GAME;

export interface GameTeam {
  id: string;
  name: string;
  logo?: string;
}

/** Part of the reply for each tab. The home team is team 1. */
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
  /**
   * How many members have answered yes, no and maybe, and the member's own answer: "12|1|0|Yes". Empty if the member
   * can't answer.
   */
  rsvpNote: string;
  /** The member's own team; empty when the member plays in neither. */
  belongTeamId: string;
  isUpcomingGame: boolean;
  showGameChatBox: boolean;
  startDate: { dateTime: string };
  endDate: { dateTime: string };
}
