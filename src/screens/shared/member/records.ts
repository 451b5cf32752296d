/** The server's records of a member's teams, games and statistics. */

/** 0: the request to join is pending. Any other value: the member is on the team. */
type JoinedType = number;

/** 1: the member may report the score. 2: the member may confirm or dispute it. Any other value: neither. */
export type GameScoreAction = number;

export interface TeamGameSummary {
  /** 0 if there is no such game. */
  gameId: number;
  /** 0: a regular game. 1: a playoff game. */
  gameType: number;
  gameDateTime: string;
  action: GameScoreAction;
  /** Every playoff game has one. */
  playoffsId?: string;
  /** Empty if the opponent has no page. */
  againstTeamId?: string;
  againstTeamName: string;
  againstTeamLogo?: string;
  againstTeamType?: string;
  gameLocation?: string;
  /** The numbers of answers, then the member's own: "yes|no|maybe|own answer". Empty if the game takes no answers. */
  rsvpNote?: string;
  gameResultType?: number;
  gamePlayedStatus?: string;
}

export interface TeamEventSummary {
  eventId: number;
  leagueId: string;
  eventDateTime: string;
  eventSubject: string;
  eventLocation?: string;
  status: number;
}

export interface TShirtLink {
  hRef?: string;
  innerHtml?: string;
  isCustomTShirt?: boolean;
  isShowCancelButton?: boolean;
}

export interface ActiveTeamEntry {
  teamId: string;
  teamName: string;
  teamLogo?: string;
  sportName: string;
  leagueId: string;
  leagueName: string;
  joinedType: JoinedType;
  joinedDate?: string;
  /** The team takes part in sport events, not in games. */
  isEventTeam?: boolean;
  upcomingGame?: TeamGameSummary | null;
  previousGame?: TeamGameSummary | null;
  upcomingEvent?: TeamEventSummary | null;
  previousEvent?: TeamEventSummary | null;
  needPay?: boolean;
  payAmount?: number | null;
  needTakeQuiz?: boolean;
  isShowCustomLink?: boolean;
  tShirtLink?: TShirtLink | null;
}

export interface ActiveTeamList {
  isJoinAnySchool: boolean;
  activeTeams?: ActiveTeamEntry[] | null;
  teamsCount?: number;
}

export type PastTeamEntry = Pick<
  ActiveTeamEntry,
  'teamId' | 'teamName' | 'teamLogo' | 'sportName' | 'joinedType' | 'joinedDate'
>;

export interface PastSeason {
  seasonName: string;
  inActiveTeams?: PastTeamEntry[] | null;
}

export interface InactiveTeamList {
  seasonTeams?: PastSeason[] | null;
  teamsCount: number;
}

export interface TeamInvitationItem {
  id: string;
  team: {
    id: string;
    name: string;
    logo?: string;
    league: { id: string; name: string };
    sport: { name: string };
  };
  message?: string;
  invitedDate: string;
}

export interface MemberSportStanding {
  sportName: string;
  /** The sport's share of the member's games, in percent. */
  gamePercentage: number;
  performanceMeter: number;
}

export interface MemberStanding {
  winningPercentage: number;
  numOfWins: number;
  numOfTies: number;
  numOfLosses: number;
}

/** The record of somebody who has not played. */
export const NO_GAMES = {
  winningPercentage: 0,
  numOfWins: 0,
  numOfTies: 0,
  numOfLosses: 0,
  mostActiveSeason: '',
  playMostSport: '',
  numOfPlayedOnTeams: 0,
  numOfPlayedGames: 0,
  netEffectOnTeams: 0,
};

export interface MemberStatsVm {
  memberStanding?: typeof NO_GAMES | null;
  memberTrophyList?: { imageLink: string; seasonName: string }[] | null;
  memberSportStandingList?: MemberSportStanding[] | null;
}

type PlayerInfoField =
  | 'playerName'
  | 'age'
  | 'birthDate'
  | 'status'
  | 'grad'
  | 'email'
  | 'cellPhone'
  | 'memberSince'
  | 'lastLogonDate'
  | 'playerLogo';

export interface PlayerInfoVm {
  playerInfoVm?: { playerInfo?: Partial<Record<PlayerInfoField, string | null>> | null } | null;
}

export interface MemberEventRow {
  /** A letter for the kind, then the id: "e" sport event, "r" regular game, "o" playoff game, "c" class session. */
  appId: string;
  startShortDate: string;
  startTime: string;
  status: number;
  subject?: string;
  registerStatus?: number;
  /** Every sport event has one. */
  leagueId?: string;
  /** Every session has one. */
  schoolId?: string;
  viewLink?: string;
  team1Name?: string;
  team1Logo?: string;
  team1Result?: string;
  team2Name?: string;
  team2Logo?: string;
  team2Result?: string;
}

export interface EventsSchool {
  id: string;
  logo?: string;
  name: string;
}

export interface EventsTeam {
  teamId: string;
  teamLogo?: string;
  teamName: string;
  schoolName: string;
  sportName: string;
  leagueName: string;
}

export interface EventsVm {
  networks?: EventsSchool[] | null;
  teams?: EventsTeam[] | null;
}

export interface EventsView {
  vm?: EventsVm | null;
}
