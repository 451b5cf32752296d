export type Id = number | string;

/** Display texts. */
interface Moment {
  date: string;
  time: string;
}

export interface EventTeam {
  teamId: Id;
  teamName: string;
  teamLogo?: string;
  teamJoinedDate?: string;
  resultView?: string | null;
}

export interface StaggeredStartTime {
  id: Id;
  startTime: Moment;
  staggeredTimeTeamList?: EventTeam[] | null;
}

/** A team that the member can sign up, with the start that it would take. */
export interface SignUpTeamOption {
  teamId: Id;
  teamName: string;
  leagueId: Id;
  stagStartTimeId?: Id | null;
  stagStartTime?: Moment | null;
}

/**
 * One team's picks, or the real winners: "home", "away" or "tie" by the game's id, and the score of the tiebreaker
 * game. Its keys are in lower case.
 */
export type Picks = Record<string, string>;

export interface PickEmGame {
  id: Id;
  home: string;
  away: string;
  isTiebreaker?: boolean;
  /** Until the game begins. */
  canPredict?: boolean;
  homeScore?: number | string | null;
  awayScore?: number | string | null;
}

export interface PickEmGameGroup {
  gameDate: string;
  gameTime: string;
  gameList: PickEmGame[];
}

export interface TeamPrediction {
  teamLogo?: string;
  teamName: string;
  pickEmResult?: Picks | null;
}

export interface SportEvent {
  id: Id;
  leagueId: Id;
  subject: string;
  /** 0 for no limit. */
  maxTeams: number;
  start: Moment;
  facility?: {
    name: string;
    lat?: number | string | null;
    lon?: number | string | null;
    location?: { locationImgPathFull?: string } | null;
  } | null;
  surface?: { name: string } | null;
  description?: string | null;
  useStaggeredStartTimesStr: 'true' | 'false';
  signUpStatus: number;
  signUpStatusText?: string;
}

export interface ViewSportEventVm {
  sportEvent: SportEvent;
  logo?: string;
  sportEventSignUpTeams?: SignUpTeamOption[] | null;
  eventTeamList?: EventTeam[] | null;
  staggeredStartTimes?: StaggeredStartTime[] | null;
  isPickEmSport?: boolean;
  pickEmGameGroups?: PickEmGameGroup[] | null;
  currentUserPickEmSelectedResult?: Picks | null;
  pickEmGameGroupsWinnerDic?: Picks | null;
  allPredicts?: TeamPrediction[] | Record<string, TeamPrediction> | null;
  /** The member's team takes part. */
  currentUserInThisEvent?: boolean;
  /** The member may save the team's predictions. */
  currentUserCanEdit?: boolean;
  currentUserEventTeamId?: Id | null;
}
