import type { ReturnValueOutVo } from '@/core/api/ReturnValueOutVo';
import type { TabReply } from '@/ui/components/tabs/tabsState';
import type { PlayoffLink } from '../shared/schoolHome/schedule/PlayoffButtons';
import type { ScheduleDay } from '../shared/schoolHome/schedule/records';
import type { DivisionStandings } from './standings/DivisionStandingView';
import type { LeagueStandings } from './standings/LeagueStandingView';

/** The league's data, which are in the reply to every tab. */
export interface LeagueInfo {
  id: string;
  name: string;
  logo?: string;
  schoolId: string;
  /** 0 waitlist, 1 upcoming, 2 pre-join, 3 open, 4 additions, 5 closed. */
  leagueStatus: number;
  leagueStatusText: string;
  /** Display texts. */
  registrationStart: string;
  registrationEnd: string;
  regularSeasonStart: string;
  regularSeasonEnd: string;
  isEventSport?: boolean;
  isDivisionLevel?: boolean;
  allowWaitList?: boolean;
  allowFreeAgent?: boolean;
  acceptPayment?: boolean;
  paymentAmount?: number;
  freeagentFeeAmount?: number;
  canCreateTeamOutVo?: ReturnValueOutVo | null;
  canJoinAsFreeAgentOutVo?: ReturnValueOutVo | null;
  leagueInfoVm?: LeagueInfoVm | null;
  playoffList?: PlayoffLink[] | null;
}

export interface LeagueTabReply extends TabReply {
  leagueInfo: LeagueInfo;
}

/** The content of the information dialog. Dates are display texts. */
export interface LeagueInfoVm {
  regularSeasonStart: string;
  regularSeasonEnd: string;
  registrationStart: string;
  registrationEnd: string;
  joinTeamUntilDate: string;
  minPlayer: string;
  /** "1" in a league of individual players. */
  maxPlayer: string;
  showWaitlist?: boolean;
  waitlistRegStartDate?: string;
  waitlistRegEndDate?: string;
  /** HTML. */
  description?: string | null;
}

/** The parameters with which a team's button opens the challenge screen. */
export interface ChallengeButton {
  /** A `ChallengeAction`, 0 for a new challenge, or -1 for an accepted one. */
  action: number;
  challengeId: number | string;
  initiatorTeamId: string;
  acceptorTeamId: string;
}

export interface LeagueTeamRow {
  id: string;
  name: string;
  challengeVsTeam?: string;
  logo?: string;
  teamColor?: string;
  teamColorPattern?: string;
  captainInfo?: { name: string } | null;
  createDate?: { date: string } | null;
  showChallengeButton?: boolean;
  challengeButton?: { text: string } | null;
  mobileChallengeBtn?: ChallengeButton | null;
}

export interface LeagueDivisionGroup {
  id: string;
  name: string;
  isLocked?: boolean;
  teamCount: number;
  /** 0 for no limit. */
  maxTeamCount: number;
  teams: LeagueTeamRow[] | null;
}

export interface TeamsViewModel {
  divisionTeams: LeagueDivisionGroup[] | null;
}

/** Some days of the schedule. */
export interface GamesPage {
  scheduleGames: ScheduleDay[] | null;
}

export interface ScheduleViewModel extends GamesPage {
  /** Null after the last page. */
  nextPage: number | null;
}

/** Of the entire league, or by its divisions. */
export interface StandingsViewModel {
  leagueStandings?: LeagueStandings | null;
  divisionStandings?: DivisionStandings | null;
}

export interface FreeAgentRow {
  id: string | number;
  memberId: string;
  memberName: string;
  memberPhoto?: string | null;
  paid?: boolean;
  isInAllDivision?: boolean;
  /** The divisions that the agent will play in. */
  name?: string;
}

export interface FreeAgentsViewModel {
  leagueId: string;
  freeAgents: FreeAgentRow[] | null;
  leagueNeedPay?: boolean;
  canShowWillingPlay?: boolean;
  isSportAdmin?: boolean;
  isCanJoinAsFreeAgent?: boolean;
  /** HTML. */
  freeAgentPolicy?: string | null;
  showRequirePaymentAlert?: boolean;
  freeagentFeeAmount?: number;
}
