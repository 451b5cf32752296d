import type { QuickSearchItem, SearchFilterOption } from '../../src/screens/shared/quickSearch/service';
import { activeRosterSpotsOf, db, hierarchyOf, nameOf, networksOf } from '../db';
import type { FitnessClass, League, Member, Network, Sport, Team } from '../db/records';
import { getOrThrow, post } from '../router';

/** The searches behind the Discover menu. */

type Filters = Partial<Record<'gender' | 'schoolId' | 'sportId' | 'leagueId' | 'divisionId' | 'teamId', string | null>>;

const PAGE_SIZE = 10;
const matches = (wanted: string | null | undefined, actual: string | null) => !wanted || wanted === actual;

const memberItem = (member: Member): QuickSearchItem => ({
  type: '0',
  key: member.id,
  value: nameOf(member),
  image: member.photo,
});
const sportItem = ({ id, name, logo }: Sport): QuickSearchItem => ({ type: '2', key: id, value: name, image: logo });
const leagueItem = (league: League): QuickSearchItem => ({
  type: '3',
  key: league.id,
  value: league.name,
  image: db.sports.get(league.sportId).logo,
});
const networkItem = ({ id, name, logo, domains }: Network): QuickSearchItem => ({
  type: '5',
  key: id,
  value: name,
  image: logo,
  description: domains[0],
});
function teamItem(team: Team): QuickSearchItem {
  const { league, sport, season } = hierarchyOf(team);
  const description = `${sport.name}, ${league.name}, ${season.name} ${season.year}`;
  return { type: '1', key: team.id, value: team.name, image: team.logo, description };
}
const classItem = ({ id, name, logo, networkId }: FitnessClass): QuickSearchItem => ({
  type: '7',
  key: String(id),
  value: name,
  image: logo,
  schoolId: networkId,
});

function isTeamWithin(team: Team, { schoolId, sportId, leagueId, divisionId, teamId }: Filters) {
  const { network, sport, league } = hierarchyOf(team);
  return (
    matches(schoolId, network.id) &&
    matches(sportId, sport.id) &&
    matches(leagueId, league.id) &&
    matches(divisionId, team.divisionId) &&
    matches(teamId, team.id)
  );
}

function membersWithin(filters: Filters) {
  const { gender, schoolId, sportId, leagueId, divisionId, teamId } = filters;
  const hasTeamFilter = [sportId, leagueId, divisionId, teamId].some(Boolean);
  return db.members.where(
    member =>
      matches(gender, member.gender) &&
      (!schoolId || member.memberships.some(({ networkId }) => networkId === schoolId)) &&
      (!hasTeamFilter ||
        activeRosterSpotsOf(member.id).some(place => isTeamWithin(db.teams.get(place.teamId), filters))),
  );
}

const teamsWithin = (filters: Filters) => db.teams.where(team => isTeamWithin(team, filters));

function fitnessItems() {
  const classes = db.classes.where(({ kind }) => kind === 'fitness');
  const coming = db.sessions.where(session => session.start > new Date());
  return classes.flatMap(one => [
    classItem(one),
    ...coming
      .filter(session => session.classId === one.id)
      .map(session => ({
        ...classItem(one),
        type: '8',
        key: String(session.id),
        value: `${one.name}, ${session.start.toLocaleDateString('en-US', { month: 'short', day: 'numeric' })}`,
      })),
  ]);
}

const sportsAndLeagues = () => [...db.sports.all.map(sportItem), ...db.leagues.all.map(leagueItem)];

/** The items that each type of search covers. */
const SEARCHES: Record<number, (filters: Filters) => QuickSearchItem[]> = {
  0: () => [...db.members.all.map(memberItem), ...db.teams.all.map(teamItem), ...sportsAndLeagues()],
  1: filters => membersWithin(filters).map(memberItem),
  2: filters => teamsWithin(filters).map(teamItem),
  3: sportsAndLeagues,
  5: () => db.networks.all.map(networkItem),
  7: fitnessItems,
};

/** The options of each filter level. They depend on the choice in the level above. */
const FILTERS: Record<number, (id: string, member: Member) => [all: string, items: { id: string; name: string }[]]> = {
  5: (_id, member) => ['All Schools', networksOf(member)],
  4: id => ['All Sports', db.sports.where(({ networkId }) => networkId === id)],
  3: id => ['All Leagues', db.leagues.where(({ sportId }) => sportId === id)],
  2: id => ['All Divisions', db.divisions.where(({ leagueId }) => leagueId === id)],
  1: id => ['All Teams', db.teams.where(({ divisionId }) => divisionId === id)],
};

export const discover = [
  post('/v3/search/quicksearch', ({ input, requireMember }) => {
    requireMember();
    const find = getOrThrow(SEARCHES, input.searchType, 'There is no such search.');
    const text = String(input.text ?? '')
      .trim()
      .toLowerCase();
    const start = (Math.max(Number(input.pageNdx) || 1, 1) - 1) * PAGE_SIZE;
    return find(input)
      .filter(({ value }) => value.toLowerCase().includes(text))
      .slice(start, start + PAGE_SIZE);
  }),
  post('/v3/search/getfilter', ({ input, requireMember }): SearchFilterOption[] => {
    const offer = getOrThrow(FILTERS, input.type, 'There is no such filter.');
    const [all, items] = offer(String(input.id), requireMember());
    return [{ text: all, value: '' }, ...items.map(({ id, name }) => ({ text: name, value: id }))];
  }),
];
