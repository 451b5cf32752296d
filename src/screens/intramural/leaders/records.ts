import type { Column } from '@/ui/components/lists/TableColumn';
import type { Choice } from '../service';

/** The filter of a list of leaders. An empty text means all. */
export interface LeadersFilter {
  seasonFrom: string;
  seasonTo: string;
  sportId: string;
  leagueId: string;
  divisionId: string;
}

/** A request for a list of leaders. Which fields name the school and the sort order depends on the kind of list. */
export interface LeadersSearchVo extends LeadersFilter {
  pageIndex: number;
  pageSize: number;
  isReverseSort: boolean;
  schoolId?: string;
  networkId?: string;
  sortExpression?: string;
  sortKey?: string;
}

/** The best members, teams or players of a statistic. The server sends their values as texts. */
export interface MembersCard {
  title: string;
  sort: string;
  performerCategoryList: { memberId: string; memberName: string; photo: string; categoryData: string }[] | null;
}
export interface TeamsCard {
  title: string;
  performerCategoryList: { teamId: string; teamName: string; logo: string; categoryData: string }[] | null;
}
export interface StatisticCard {
  sportStatName: string;
  sportStatText: string;
  topSportStatMember?: StatisticLeader | null;
  nonTopSportStatMembers?: StatisticLeader[] | null;
}
export interface StatisticLeader {
  memberId: string;
  memberName: string;
  photoUrl: string;
  statValue: string;
}

/** The server's reply for a tab of leaders: the cards of its kind, the filter, and the choices for the filter. */
export interface LeadersReply {
  topCategorys?: MembersCard[] | null;
  topTeamsCategorys?: TeamsCard[] | null;
  cardViewSportStatList?: StatisticCard[] | null;
  leagueList?: Choice[] | null;
  divisionList?: Choice[] | null;

  /** Only for members and teams. */
  searchVo?: Pick<LeadersSearchVo, 'seasonFrom' | 'seasonTo' | 'sortExpression' | 'isReverseSort'>;
  seasonFromList?: Choice[] | null;
  seasonToList?: Choice[] | null;
  sportsList?: Choice[] | null;

  /** Only for the players' statistics. */
  seasonFrom?: string;
  seasonTo?: string;
  sportId?: string;
  seasons?: TextChoice[] | null;
  sports?: TextChoice[] | null;
}
export interface TextChoice {
  value: string;
  text: string;
}

export interface MemberStatistics {
  memberName: string;
  numOfTeams: number;
  numOfGames: number;
  numOfWins: number;
  numOfLosses: number;
  numOfTies: number;
  winningPercentage: number;
  avgSr: number;
}
export interface TeamStatistics {
  teamId: string;
  teamName: string;
  numOfGp: number;
  numOfWins: number;
  numOfLosses: number;
  numOfTies: number;
  numOfForfeit: number;
  numOfDefect: number;
  winPercentage: number;
  pointsForAverage: number;
  pointsAgainstAverage: number;
  differentialAverage: number;
  strk: string;
  sr: number;
}
export interface PlayerStatistics {
  memberName: string;
  statValues?: { key: string; value: string }[] | null;
}
/** The reply with a complete list of leaders. Each kind of list has a field of its own. */
export interface CompleteReply {
  topIndividualStatistics?: MemberStatistics[] | null;
  completeTeamsStatisticsList?: TeamStatistics[] | null;
  completeViewSportMemberStatList?: PlayerStatistics[] | null;
  sportStats?: { id: string; name: string }[] | null;
}

export interface LeadersViewModel extends LeadersReply {
  /** The complete list is shown, not the cards of the best. */
  isCompleteness?: boolean;
  /** Null until it is loaded for the current filter. */
  completenessData?: CompleteReply | null;
  /** The last search that has loaded a list. */
  curSearchVo?: LeadersSearchVo;
  isFilterOpen?: boolean;
  filter: LeadersFilter;
  /** The filter that the server has chosen. The funnel icon is colored while the user's filter differs from it. */
  originalFilter: LeadersFilter;
}

/** A member or a team in a list of leaders. */
export interface Leader {
  id: string;
  name: string;
  picture?: string;
  value: string;
}

export interface LeadersCard {
  title: string;
  /** The sort order of the complete list that the card opens. */
  sort?: string;
  leaders: Leader[];
}

export interface CompleteTable {
  name: Column;
  /** Set if a tap on a name opens the team's page. */
  teamIds?: string[];
  statistics: Column[];
}
