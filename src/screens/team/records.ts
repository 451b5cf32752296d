import type { ReturnValueOutVo } from '@/core/api/ReturnValueOutVo';
import type { StandingsColumn } from '../shared/StandingsTable';
import type { PlayoffLink } from '../shared/schoolHome/schedule/PlayoffButtons';
import type { ScheduleGameRow, ScheduleSportEventRow } from '../shared/schoolHome/schedule/records';

export interface TeamInfo {
  teamId: string;
  teamName: string;
  teamLogo?: string;
  schoolId: string;
  maleCount: number;
  femaleCount: number;
  /** The league's requirements for a roster, as a text. */
  rosterReq?: string;
  canSendJoinRequest?: ReturnValueOutVo;
}

/** The user's roles and rights in the team. */
export interface TeamRights {
  isTeamMember?: boolean;
  isTeamAdmin?: boolean;
  isSchoolChair?: boolean;
  isSportAdmin?: boolean;
  isSportReferee?: boolean;
  allowTimePreference?: boolean;
  showDivisionPreference?: boolean;
}

/** The team's data, which are in the reply to every tab, beside the tab's own view model. */
export interface TeamContext extends TeamRights {
  teamInfo: TeamInfo;
  needPay?: boolean;
  payFor?: string | number;
  payAmount?: number | null;
  needTakeQuiz?: boolean;
  showForms?: boolean;
  playoffList?: PlayoffLink[] | null;
}

export interface TeamGame extends ScheduleGameRow {
  /** 0 if the user can't report or answer the score. */
  gameScoreAction: number;
  gameResultStr: string;
}

export interface TeamScheduleDay {
  startDate: string;
  regularGames: TeamGame[] | null;
  playoffGames: TeamGame[] | null;
  sportEvents: ScheduleSportEventRow[] | null;
}

export interface TeamScheduleViewModel {
  scheduleGames: TeamScheduleDay[] | null;
}

export interface TeamStatsViewModel {
  divisionStandings?: {
    leagueStandings?: { divisionName: string; teamsStandings: StandingsColumn[] | null }[] | null;
  } | null;
  /** The team plays no games, so it has no rankings. */
  isEventSport?: boolean;
  leagueName: string;
  teamOverall: TeamOverall;
  totalWins: number;
  totalLosses: number;
  numOfTies: number;
  /** From 0 to 1. */
  winningPercentage: number;
  teamPlayerStatsList: { averageStats: StandingsColumn[] | null };
}

/** The team's ranks in its league, each with its average. */
export interface TeamOverall {
  ppgRanking: string | number;
  ppgValue: string | number;
  paRanking: string | number;
  paValue: string | number;
  streak: string;
  /** Empty if no player is the MVP yet. */
  mvpId?: string | null;
  mvpLogo?: string;
  mvps?: number;
}

export const TeamRole = { Member: 0, CoCaptain: 1, Captain: 2 } as const;

export interface TeamRosterMember {
  /** The ID of the membership in this team, not of the member. */
  id: string;
  memberId: string;
  plainName: string;
  nameSuffix?: string;
  /** The full name. That of a nomad contains "Nomad". */
  name: string;
  shouldCrossOutName?: boolean;
  teamRole: number;
  teamMemberImage?: string | null;
  avatarName?: string | null;
  gender?: string;
  jerseyNumber?: number | null;
  signDate: { date: string } | null;
}

export interface TeamRosterViewModel {
  teamId: string;
  teamRoster: TeamRosterMember[] | null;
  showInviteButton?: boolean;
  showTeamChatButton?: boolean;
  showJerseyNumbers?: boolean;
}

export const RoleChange = { MakeCaptain: 0, MakeCoCaptain: 1, RemovePrivileges: 2 } as const;

export interface RoleChangeRequest {
  teamMemberId: string;
  memberName: string;
  actionType: number;
}

export interface PendingChallenge {
  id: string | number;
  initiatorTeamId: string;
  acceptorTeamId: string;
  initiatorTeamName?: string;
  acceptorTeamName?: string;
}

export interface TeamInfoViewModel {
  regularSeasonStart: string;
  regularSeasonEnd: string;
  joinTeamUntilDate: string;
  minPlayer: number;
  totalMember: number;
  /** How many women and men there are, if the league counts them. */
  girlGuysNum?: string | null;
  description?: string | null;
  challengeRequestHeader?: string;
  challengeRequestList?: PendingChallenge[] | null;
  challengeInitiateHeader?: string;
  challengeInitiateList?: PendingChallenge[] | null;
}
