/** Which league something belongs to, and where it takes place; told where the list spans more than one league. */
export interface SchedulePlace {
  sportName?: string;
  leagueName?: string;
  facilityName?: string;
  surfaceName?: string;
}

export interface ScheduleGameRow extends SchedulePlace {
  gameId: number | string;
  /** 0 a regular game, 1 one of a playoff. */
  gameType: number;
  /** 0 not started, 1 playing, 2 final, 3 cancelled. */
  status: number;
  team1Name: string;
  team2Name: string;
  team1Logo?: string;
  team2Logo?: string;
  /** "-" without a result. */
  team1Result: string;
  team2Result: string;
  /** "--" for none. */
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
  /** 0 open, 1 full, 2 upcoming, 3 register, 4 closed, 5 no need. */
  statusIndicator: number;
}

export interface ScheduleDay {
  /** The day's heading, as the server writes it. */
  startDate: string;
  regularGames: ScheduleGameRow[] | null;
  playoffGames: ScheduleGameRow[] | null;
  sportEvents: ScheduleSportEventRow[] | null;
}

/** Which team has won; null for a tie, a game without a result, and results that are no numbers. */
export function winnerOf({ team1Result, team2Result }: Pick<ScheduleGameRow, 'team1Result' | 'team2Result'>) {
  const [one, other] = [Number.parseFloat(team1Result), Number.parseFloat(team2Result)];
  if (one > other) return 1;
  return one < other ? 2 : null;
}
