/*
 * Describes each list of leaders as one record of data and small functions, so that the views and
 * controls can treat the three alike. The functions take replies or view models in their different
 * shapes and return common ones: choices, cards and tables. They keep no state and replace missing
 * lists with empty ones. Cells of a table are matched to rows by position alone, so names,
 * statistics and team IDs must all be built from the same rows in the same order.
 */
import { type TextKey, t } from '@/i18n';
import type { EmptyPictureName } from '@/images/EmptyPicture';
import type { Column } from '@/ui/components/lists/TableColumn';
import type { Choice } from '../service';
import type {
  CompleteTable,
  LeadersCard,
  LeadersFilter,
  LeadersReply,
  LeadersSearchVo,
  LeadersViewModel,
  MemberStatistics,
  MembersCard,
  PlayerStatistics,
  TeamStatistics,
  TeamsCard,
  TextChoice,
} from './records';

export type LeadersTab = 'leaders' | 'leaders@teams' | 'leaders@playerstats';
/** The tabs with a filter for the sport, its leagues and their divisions. */
export type FilterTab = 'schedule' | LeadersTab;

/** The differences between the three lists of leaders. */
export interface LeadersKind {
  text: TextKey;
  /** The name of the kind in the paths of the endpoints. */
  path: 'individuals' | 'teams' | 'playerstats';
  /**
   * LeadersControls appends `Async` to this to find the action, so 'loadTeams' must have a
   * matching loadTeamsAsync.
   */
  load: 'loadIndividuals' | 'loadTeams' | 'loadPlayerStats';
  /**
   * The pageIndex of the first page. CompleteList subtracts it, so that ranks start at 1 whether
   * pages count from 0 or 1.
   */
  firstPage: 0 | 1;
  schoolField: 'schoolId' | 'networkId';
  /**
   * The search field that holds the sort order. CompleteList reads it to tell the columns which
   * order is active.
   */
  sortField: 'sortExpression' | 'sortKey';
  /**
   * Equals the `sort` of one column in the kind's own table.
   */
  firstSort: string;
  /** The filter dialog closes as soon as the user submits it. Otherwise it closes when the list has loaded. */
  closesAtOnce?: boolean;
  /**
   * The view model field with the cards. While it is empty, LeadersView shows no cards and
   * showTops loads them if there is a last search to repeat.
   */
  topsField: 'topCategorys' | 'topTeamsCategorys' | 'cardViewSportStatList';
  /** Returns the list for `topsField` from the reply to a request for it. */
  topsOf: (reply: any) => LeadersReply[LeadersKind['topsField']];
  /** Returns the filter and the sort order that the server has used for the first list. */
  defaultsOf: (viewModel: LeadersReply) => { filter: Partial<LeadersFilter>; search?: Partial<LeadersSearchVo> };
  choicesOf: (viewModel: LeadersReply) => { seasonsFrom: Choice[]; seasonsTo: Choice[]; sports: Choice[] };
  /**
   * If false, the sport picker offers no entry for all sports.
   */
  hasAllSports: boolean;
  cardsOf: (viewModel: LeadersViewModel) => LeadersCard[];
  tableOf: (viewModel: LeadersViewModel) => CompleteTable;
  completeListText: TextKey;
  rankText: TextKey;
  /** Shown instead of an empty list. If this is undefined, the list is just empty. */
  empty?: { text: TextKey; picture: EmptyPictureName };
  /**
   * Decides whether a tap on a leader's card row opens a team or a player. The names in the
   * complete list depend on teamIds instead.
   */
  opensTeams?: boolean;
}

const INDIVIDUALS = 'screens.intramural.views.topPerformerIndividuals';
const TEAMS = 'screens.intramural.views.topPerformerTeams';
const PLAYER_STATS = 'screens.intramural.views.topPerformerPlayerStats';

/**
 * The sort text is independent of the field name: numOfGp, for example, sorts by 'GP'.
 */
type ColumnPlan<Row> = [field: keyof Row, title: TextKey, sort: string];
/**
 * The name must stay first, because tableOf splits off the first column and treats the rest as
 * statistics.
 */
const INDIVIDUAL_COLUMNS: ColumnPlan<MemberStatistics>[] = [
  ['memberName', `${INDIVIDUALS}.Member`, 'MemberName'],
  ['numOfTeams', `${INDIVIDUALS}.HashTeams`, 'NumOfTeams'],
  ['numOfGames', `${INDIVIDUALS}.GP`, 'NumOfGames'],
  ['numOfWins', `${INDIVIDUALS}.Wins`, 'NumOfWins'],
  ['numOfLosses', `${INDIVIDUALS}.Losses`, 'NumOfLosses'],
  ['numOfTies', `${INDIVIDUALS}.Ties`, 'NumOfTies'],
  ['winningPercentage', `${INDIVIDUALS}.WPCT`, 'WinningPercentage'],
  ['avgSr', `${INDIVIDUALS}.SR`, 'AvgSR'],
];
const TEAM_COLUMNS: ColumnPlan<TeamStatistics>[] = [
  ['teamName', `${TEAMS}.Team`, 'Name'],
  ['numOfGp', `${TEAMS}.GP`, 'GP'],
  ['numOfWins', `${TEAMS}.W`, 'W'],
  ['numOfLosses', `${TEAMS}.L`, 'L'],
  ['numOfTies', `${TEAMS}.T`, 'T'],
  ['numOfForfeit', `${TEAMS}.F`, 'F'],
  ['numOfDefect', `${TEAMS}.D`, 'D'],
  ['winPercentage', `${TEAMS}.WPCT`, 'WPCT'],
  ['pointsForAverage', `${TEAMS}.PF`, 'PF_PG'],
  ['pointsAgainstAverage', `${TEAMS}.PA`, 'PA_PG'],
  ['differentialAverage', `${TEAMS}.DIFF`, 'DIFF_PG'],
  ['strk', `${TEAMS}.STRK`, 'STRK'],
  ['sr', `${TEAMS}.SR`, 'SR'],
];

/**
 * Returns the columns of a table, the names first. Each has one cell for each row, so that the rows line up although
 * the columns are rendered separately.
 */
function columnsOf<Row>(rows: Row[], plans: ColumnPlan<Row>[]): [Column, ...Column[]] {
  // `??` replaces just null and undefined, so 0 stays '0' and a missing value leaves a blank cell.
  // The cast holds as long as each plan has at least one entry.
  return plans.map(([field, title, sort]) => ({
    title: t(title),
    sort,
    cells: rows.map(row => String(row[field] ?? '')),
  })) as [Column, ...Column[]];
}

const seasonLists = ({ seasonFromList, seasonToList, sportsList }: LeadersReply) => ({
  seasonsFrom: seasonFromList ?? [],
  seasonsTo: seasonToList ?? [],
  sports: sportsList ?? [],
});
/**
 * Without a searchVo, the seasons and the search are undefined, so the reply states no defaults.
 */
const fromSearchVo = ({ searchVo }: LeadersReply) => ({
  filter: { seasonFrom: searchVo?.seasonFrom, seasonTo: searchVo?.seasonTo },
  search: searchVo && { sortExpression: searchVo.sortExpression, isReverseSort: searchVo.isReverseSort },
});
/**
 * Turns { value: '5', text: 'Soccer' } into { id: '5', name: 'Soccer' }, the shape the pickers
 * take.
 */
const asChoices = (list?: TextChoice[] | null): Choice[] =>
  (list ?? []).map(({ text, value }) => ({ id: value, name: text }));

/**
 * The columns come from the reply's sportStats, not from a fixed plan, so their number and order
 * can change with each reply.
 */
const playerStatsTable = ({ completenessData }: LeadersViewModel): CompleteTable => {
  const members = completenessData?.completeViewSportMemberStatList ?? [];
  // Looks a value up by key, since members can list their statistics in any order or omit some.
  // Both sides are compared as texts, so a numeric 7 matches '7'. `||` also turns an empty text
  // into '0', unlike the blank cells of columnsOf.
  const statOf = (member: PlayerStatistics, id: string) =>
    String(member.statValues?.find(stat => String(stat.key) === String(id))?.value || 0);
  return {
    name: { title: t(`${PLAYER_STATS}.Member`), sort: 'memberName', cells: members.map(member => member.memberName) },
    statistics: (completenessData?.sportStats ?? []).map(({ id, name }) => ({
      title: name.split('-')[0]!,
      sort: id,
      cells: members.map(member => statOf(member, id)),
    })),
  };
};

/**
 * The order of these keys is also the order of the tabs in the bar.
 */
export const LEADERS: Record<LeadersTab, LeadersKind> = {
  leaders: {
    text: 'screens.intramural.default.Individuals',
    path: 'individuals',
    load: 'loadIndividuals',
    firstPage: 1,
    schoolField: 'schoolId',
    sortField: 'sortExpression',
    firstSort: 'NumOfTeams',
    closesAtOnce: true,
    topsField: 'topCategorys',
    // Here the reply is the list itself; for the players' statistics it is an object that contains
    // the list.
    topsOf: (reply: MembersCard[] | null) => reply,
    defaultsOf: fromSearchVo,
    choicesOf: seasonLists,
    hasAllSports: true,
    cardsOf: ({ topCategorys }) =>
      (topCategorys ?? []).map(({ title, sort, performerCategoryList }) => ({
        title,
        sort,
        leaders: (performerCategoryList ?? []).map(({ memberId, memberName, photo, categoryData }) => ({
          id: memberId,
          name: memberName,
          picture: photo,
          value: categoryData,
        })),
      })),
    tableOf: ({ completenessData }) => {
      const [name, ...statistics] = columnsOf(completenessData?.topIndividualStatistics ?? [], INDIVIDUAL_COLUMNS);
      return { name, statistics };
    },
    completeListText: `${INDIVIDUALS}.CompleteList`,
    rankText: `${INDIVIDUALS}.Rank`,
  },
  'leaders@teams': {
    text: 'screens.intramural.default.Teams',
    path: 'teams',
    load: 'loadTeams',
    firstPage: 1,
    schoolField: 'schoolId',
    sortField: 'sortExpression',
    firstSort: 'GP',
    topsField: 'topTeamsCategorys',
    topsOf: (reply: TeamsCard[] | null) => reply,
    defaultsOf: fromSearchVo,
    choicesOf: seasonLists,
    hasAllSports: true,
    // Team cards carry no sort, so their titles open the complete list without naming an order.
    cardsOf: ({ topTeamsCategorys }) =>
      (topTeamsCategorys ?? []).map(({ title, performerCategoryList }) => ({
        title,
        leaders: (performerCategoryList ?? []).map(({ teamId, teamName, logo, categoryData }) => ({
          id: teamId,
          name: teamName,
          picture: logo,
          value: categoryData,
        })),
      })),
    tableOf: ({ completenessData }) => {
      const teams = completenessData?.completeTeamsStatisticsList ?? [];
      const [name, ...statistics] = columnsOf(teams, TEAM_COLUMNS);
      // Built from the same array as the cells, so that teamIds[row] belongs to the name in that
      // row. Sorting or filtering one without the other would open the wrong team.
      return { name, statistics, teamIds: teams.map(team => team.teamId) };
    },
    completeListText: `${TEAMS}.CompleteList`,
    rankText: `${TEAMS}.Rank`,
    empty: { text: `${TEAMS}.NoTeams`, picture: 'teams' },
    opensTeams: true,
  },
  'leaders@playerstats': {
    text: 'screens.intramural.default.PlayerStats',
    path: 'playerstats',
    load: 'loadPlayerStats',
    firstPage: 0,
    schoolField: 'networkId',
    sortField: 'sortKey',
    firstSort: 'memberName',
    topsField: 'cardViewSportStatList',
    topsOf: (reply: LeadersReply) => reply.cardViewSportStatList,
    // The defaults lie directly in the reply and include the sport, but no sort order.
    defaultsOf: ({ seasonFrom, seasonTo, sportId }) => ({ filter: { seasonFrom, seasonTo, sportId } }),
    choicesOf: ({ seasons, sports }) => ({
      seasonsFrom: asChoices(seasons),
      seasonsTo: asChoices(seasons),
      sports: asChoices(sports),
    }),
    hasAllSports: false,
    // flatMap lets a statistic yield either one card or none.
    cardsOf: ({ cardViewSportStatList }) =>
      (cardViewSportStatList ?? []).flatMap(
        ({ sportStatName: sort, sportStatText: title, topSportStatMember: first, nonTopSportStatMembers: others }) => {
          if (!first) return [];
          // The top member arrives separately and goes in front, so that the card begins with the
          // best.
          const leaders = [first, ...(others ?? [])].map(({ memberId, memberName, photoUrl, statValue }) => ({
            id: memberId,
            name: memberName,
            picture: photoUrl,
            value: statValue,
          }));
          return [{ title, sort, leaders }];
        },
      ),
    tableOf: playerStatsTable,
    completeListText: `${PLAYER_STATS}.CompleteList`,
    rankText: `${PLAYER_STATS}.Rank`,
    empty: { text: `${PLAYER_STATS}.NoData`, picture: 'people' },
  },
};

/**
 * Object.keys keeps the order in which these text keys are written above, so LeadersBar can use
 * positions in this array as tab indexes.
 */
export const LEADERS_TABS = Object.keys(LEADERS) as LeadersTab[];
export const isLeadersTab = (tab: string): tab is LeadersTab => tab in LEADERS;
