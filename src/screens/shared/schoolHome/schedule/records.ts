/** The league of a game or an event, and where it takes place. Only sent if the list has more than one league. */
export interface SchedulePlace {
  sportName?: string;
  leagueName?: string;
  facilityName?: string;
  surfaceName?: string;
}

export interface ScheduleGameRow extends SchedulePlace {
  gameId: number | string;
  /** 0: a regular game. 1: a playoff game. */
  gameType: number;
  /** 0: not started. 1: playing. 2: final. 3: cancelled. */
  status: number;
  team1Name: string;
  team2Name: string;
  team1Logo?: string;
  team2Logo?: string;
  /** "-" if there is no result. */
  team1Result: string;
  team2Result: string;
  /** "--" if the team has no color. */
  team1Color?: string;
  team2Color?: string;
  team1ColorPattern?: string;
  team2ColorPattern?: string;
  startTime: string;
}

export interface ScheduleSportEventRow extends SchedulePlace {
  id: number | string;
  leagueId: string;
  subject: string;
  start: string;
  /** 0: open. 1: full. 2: upcoming. 3: register. 4: closed. 5: no need to register. */
  statusIndicator: number;
}

export interface ScheduleDay {
  /** The day's heading, as the server writes it. */
  startDate: string;
  regularGames: ScheduleGameRow[] | null;
  playoffGames: ScheduleGameRow[] | null;
  sportEvents: ScheduleSportEventRow[] | null;
}

/** The number of the team that has won. Null for a tie, for a game without a result, and if a result is no number. */
export function winnerOf({ team1Result, team2Result }: Pick<ScheduleGameRow, 'team1Result' | 'team2Result'>) {
  const [one, other] = [Number.parseFloat(team1Result), Number.parseFloat(team2Result)];
  if (one > other) return 1;
  return one < other ? 2 : null;
}
