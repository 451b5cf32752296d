import type { QuickSearchItem, SearchFilterOption } from '../../src/screens/shared/quickSearch/service';
import { choose, post } from '../router';
import { activePlacesOf, nameOf, networksOf, placeOf, school } from '../school';
import type { FitnessClass, League, Member, Network, Sport, Team } from '../school/records';

/** The searches behind the Discover menu. */

type Filters = Partial<Record<'gender' | 'schoolId' | 'sportId' | 'leagueId' | 'divisionId' | 'teamId', string | null>>;

const PAGE_SIZE = 10;
const fits = (wanted: string | null | undefined, actual: string | null) => !wanted || wanted === actual;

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
  image: school.sports.get(league.sportId).logo,
});
const networkItem = ({ id, name, logo, domains }: Network): QuickSearchItem => ({
  type: '5',
  key: id,
  value: name,
  image: logo,
  description: domains[0],
});
function teamItem(team: Team): QuickSearchItem {
  const { league, sport, season } = placeOf(team);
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
  const { network, sport, league } = placeOf(team);
  return (
    fits(schoolId, network.id) &&
    fits(sportId, sport.id) &&
    fits(leagueId, league.id) &&
    fits(divisionId, team.divisionId) &&
    fits(teamId, team.id)
  );
}

function membersWithin(filters: Filters) {
  const { gender, schoolId, sportId, leagueId, divisionId, teamId } = filters;
  const hasTeamFilter = [sportId, leagueId, divisionId, teamId].some(Boolean);
  return school.members.where(
    member =>
      fits(gender, member.gender) &&
      (!schoolId || member.memberships.some(({ networkId }) => networkId === schoolId)) &&
      (!hasTeamFilter ||
        activePlacesOf(member.id).some(place => isTeamWithin(school.teams.get(place.teamId), filters))),
  );
}

const teamsWithin = (filters: Filters) => school.teams.where(team => isTeamWithin(team, filters));

function fitnessItems() {
  const classes = school.classes.where(({ kind }) => kind === 'fitness');
  const coming = school.sessions.where(session => session.start > new Date());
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

const sportsAndLeagues = () => [...school.sports.all.map(sportItem), ...school.leagues.all.map(leagueItem)];

/** What each kind of search looks through. */
const SEARCHES: Record<number, (filters: Filters) => QuickSearchItem[]> = {
  0: () => [...school.members.all.map(memberItem), ...school.teams.all.map(teamItem), ...sportsAndLeagues()],
  1: filters => membersWithin(filters).map(memberItem),
  2: filters => teamsWithin(filters).map(teamItem),
  3: sportsAndLeagues,
  5: () => school.networks.all.map(networkItem),
  7: fitnessItems,
};

/** What each level of the filter offers within the choice above it. */
const FILTERS: Record<number, (id: string, member: Member) => [all: string, items: { id: string; name: string }[]]> = {
  5: (_id, member) => ['All Schools', networksOf(member)],
  4: id => ['All Sports', school.sports.where(({ networkId }) => networkId === id)],
  3: id => ['All Leagues', school.leagues.where(({ sportId }) => sportId === id)],
  2: id => ['All Divisions', school.divisions.where(({ leagueId }) => leagueId === id)],
  1: id => ['All Teams', school.teams.where(({ divisionId }) => divisionId === id)],
};

export const discover = [
  post('/v3/search/quicksearch', ({ input, requireMember }) => {
    requireMember();
    const find = choose(SEARCHES, input.searchType, 'There is no such search.');
    const text = String(input.text ?? '')
      .trim()
      .toLowerCase();
    const start = (Math.max(Number(input.pageNdx) || 1, 1) - 1) * PAGE_SIZE;
    return find(input)
      .filter(({ value }) => value.toLowerCase().includes(text))
      .slice(start, start + PAGE_SIZE);
  }),
  post('/v3/search/getfilter', ({ input, requireMember }): SearchFilterOption[] => {
    const offer = choose(FILTERS, input.type, 'There is no such filter.');
    const [all, items] = offer(String(input.id), requireMember());
    return [{ text: all, value: '' }, ...items.map(({ id, name }) => ({ text: name, value: id }))];
  }),
];
