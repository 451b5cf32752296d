export interface LeagueRow {
  id: string;
  name: string;
  seasonDateStr?: string | null;
  /** 0: waitlist. 1: upcoming. 2: pre-join. 3: open. 4: additions. 5: closed. */
  leagueStatus?: number;
  leagueStatusText: string;
}

export interface SportRow {
  key: string;
  id: string;
  name: string;
  logo: string;
  leagueList: LeagueRow[] | null;
}

export interface SeasonRow {
  key: string;
  seasonName: string;
  year: number | string;
  seasonSportList: SportRow[] | null;
}

export interface SeasonsViewModel {
  /** The seasons, although the server calls them leagues. */
  leagues?: SeasonRow[] | null;
}
