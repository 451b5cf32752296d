import { dayAt, today } from './dates';
import { rosterOf } from './lookups';
import { DEMO_SCHOOL_ID } from './people';
import { initialsPicture } from './pictures';
import { between, pick, shuffled } from './random';
import type { FormResponse, League, LeagueStatus, Season, Sport, Team } from './records';
import { db } from './tables';

const TERMS: Season['name'][] = ['Spring', 'Summer', 'Fall'];
export const SEASON_DAYS_BEFORE_TODAY = 35;
const SEASON_DAYS = 70;

/** Two past seasons, the current one around today, and the next one, oldest first. */
function addSeasons() {
  const currentTerm = [0, 0, 0, 0, 0, 1, 1, 1, 2, 2, 2, 2][today.month()]!;
  for (let offset = -2; offset <= 1; offset++) {
    const term = currentTerm + offset;
    const start = offset * 120 - SEASON_DAYS_BEFORE_TODAY;
    db.seasons.add({
      id: `season${offset + 3}`,
      name: TERMS[(term + 3) % 3]!,
      year: today.year() + Math.floor(term / 3),
      start: dayAt(start),
      end: dayAt(start + SEASON_DAYS - 1),
    });
  }
}

const PAST_SEASON = 'season2';
export const CURRENT_SEASON = 'season3';
const NEXT_SEASON = 'season4';

const halves = (minutes: number) => ({ name: 'Half', count: 2, minutes });
const SPORTS: (Pick<Sport, 'name' | 'sportType' | 'periods'> & { stats: string[]; isClub?: boolean })[] = [
  { name: 'Basketball', sportType: 4, stats: ['Points', 'Rebounds', 'Assists'], periods: halves(20) },
  {
    name: 'Volleyball',
    sportType: 17,
    stats: ['Points', 'Aces', 'Blocks'],
    periods: { name: 'Set', count: 3, minutes: 20, decide: true },
  },
  { name: 'Soccer', sportType: 11, stats: ['Goals', 'Assists', 'Saves'], periods: halves(25) },
  {
    name: 'Flag Football',
    sportType: 3,
    stats: ['Points', 'Flags', 'Catches'],
    periods: { name: 'Quarter', count: 4, minutes: 10 },
  },
  { name: 'Dodgeball', sportType: 26, stats: ['Outs', 'Catches'], periods: halves(10) },
  { name: 'Running', sportType: 20, stats: [], periods: { name: 'Race', count: 1, minutes: 60 } },
  { name: 'Rugby', sportType: 12, stats: ['Points', 'Tries'], periods: halves(40), isClub: true },
  { name: 'Swimming', sportType: 102, stats: [], periods: { name: 'Race', count: 1, minutes: 60 }, isClub: true },
];

function addSports() {
  for (const [index, { name, stats, isClub = false, ...sport }] of SPORTS.entries()) {
    db.sports.add({
      ...sport,
      id: `s${index + 1}`,
      networkId: DEMO_SCHOOL_ID,
      name,
      logo: initialsPicture(name),
      isClub,
      stats: stats.map(stat => ({ id: stat.toLowerCase(), name: stat })),
    });
  }
}

const COLORS = ['#c62828', '#1565c0', '#2e7d32', '#f9a825', '#6a1b9a', '#ef6c00', '#00838f', '#37474f'];
const TEAM_WORDS = [
  'Mighty,Silent,Golden,Rapid,Lucky,Electric,Northern,Midnight,Flying,Crimson,Stubborn,Cosmic',
  'Otters,Falcons,Badgers,Comets,Moose,Pandas,Lynx,Herons,Rockets,Turtles,Wolves,Bees,Cobras',
].map(words => words.split(','));

function teamName(number: number): string {
  const [first, second] = TEAM_WORDS as [string[], string[]];
  return `${first[number % first.length]} ${second[number % second.length]}`;
}

function addTeam(league: League, divisionId: string | null, memberIds: string[]): Team {
  const number = db.teams.all.length + 1;
  const name = teamName(number);
  const season = db.seasons.get(league.seasonId);
  const createdOn = new Date(Math.min(season.start.getTime(), dayAt(0).getTime()) - between(3, 12) * 86_400_000);
  const team = db.teams.add({
    id: `t${number}`,
    leagueId: league.id,
    divisionId,
    name,
    logo: initialsPicture(name),
    color: COLORS[number % COLORS.length]!,
    colorPattern: number % 17 === 0 ? 'Camouflage' : number % 13 === 0 ? 'TieDye' : '',
    createdOn,
  });
  const jerseys = shuffled(Array.from({ length: 50 }, (_, index) => String(index)));
  for (const [index, memberId] of memberIds.entries()) {
    db.players.add({
      id: `p${db.players.all.length + 1}`,
      teamId: team.id,
      memberId,
      isCaptain: index === 0,
      isConfirmed: true,
      jerseyNumber: jerseys[index]!,
      joinedOn: createdOn,
      hasPaid: true,
    });
  }
  return team;
}

interface LeaguePlan {
  sport: string;
  name: string;
  season: string;
  status: LeagueStatus;
  divisions: string[];
  teams: number;
  overrides?: Partial<League>;
}

const PLAYERS_PER_TEAM = 8;

const LEAGUES: LeaguePlan[] = [
  { sport: 's1', name: 'Open Basketball', season: CURRENT_SEASON, status: 4, divisions: ['North', 'South'], teams: 6 },
  { sport: 's1', name: "Women's Basketball", season: CURRENT_SEASON, status: 5, divisions: ['League'], teams: 6 },
  { sport: 's2', name: 'Co-Rec Volleyball', season: CURRENT_SEASON, status: 4, divisions: ['East', 'West'], teams: 6 },
  {
    sport: 's3',
    name: 'Open Soccer',
    season: CURRENT_SEASON,
    status: 0,
    divisions: ['Green', 'Gold'],
    teams: 6,
    overrides: { chargePlayer: true, playerPaymentAmount: 10, freeAgentFeeAmount: 5 },
  },
  {
    sport: 's4',
    name: 'Co-Rec Flag Football',
    season: CURRENT_SEASON,
    status: 5,
    divisions: ['Red', 'Blue'],
    teams: 6,
  },
  { sport: 's5', name: 'Dodgeball Cup', season: CURRENT_SEASON, status: 5, divisions: ['League'], teams: 8 },
  { sport: 's6', name: 'Campus Relays', season: CURRENT_SEASON, status: 3, divisions: ['League'], teams: 6 },
  { sport: 's7', name: 'Rugby Club', season: CURRENT_SEASON, status: 3, divisions: ['League'], teams: 2 },
  { sport: 's8', name: 'Swim Club', season: CURRENT_SEASON, status: 3, divisions: ['League'], teams: 1 },
  { sport: 's1', name: 'Open Basketball', season: PAST_SEASON, status: 5, divisions: ['League'], teams: 6 },
  { sport: 's3', name: 'Open Soccer', season: PAST_SEASON, status: 5, divisions: ['League'], teams: 6 },
  { sport: 's2', name: 'Beach Volleyball', season: NEXT_SEASON, status: 2, divisions: ['Sand', 'Sun'], teams: 1 },
  { sport: 's3', name: 'Indoor Soccer', season: NEXT_SEASON, status: 1, divisions: ['League'], teams: 0 },
  {
    sport: 's1',
    name: '3 on 3 Basketball',
    season: NEXT_SEASON,
    status: 3,
    divisions: ['League'],
    teams: 2,
    overrides: { chargeTeam: true, teamPaymentAmount: 40 },
  },
];

function addLeague({ sport, name, season, status, divisions, teams, overrides }: LeaguePlan) {
  const id = `l${db.leagues.all.length + 1}`;
  const divisionIds = divisions.map((division, index) => {
    const record = { id: `${id}d${index + 1}`, leagueId: id, name: division, maxTeams: 8 };
    return db.divisions.add(record).id;
  });
  const league = db.leagues.add({
    id,
    sportId: sport,
    seasonId: season,
    name,
    status,
    description: `<p>${name} is played once a week. All levels are welcome.</p>`,
    isDivisionLevel: divisions.length > 1,
    defaultDivisionId: divisionIds[0]!,
    allowWaitList: status === 0 || status === 4,
    waitlistAlias: 'Waitlist',
    allowFreeAgent: true,
    minPlayers: 4,
    maxPlayers: 14,
    chargeTeam: false,
    teamPaymentAmount: 0,
    chargePlayer: false,
    playerPaymentAmount: 0,
    freeAgentFeeAmount: 0,
    ...overrides,
  });
  const pool = shuffled(db.members.where(member => member.passwordHash === null)).map(member => member.id);
  for (const divisionId of divisionIds) {
    for (let count = 0; count < teams; count++) addTeam(league, divisionId, pool.splice(0, PLAYERS_PER_TEAM));
  }
  if (status === 0) for (let count = 0; count < 2; count++) addTeam(league, null, pool.splice(0, PLAYERS_PER_TEAM));
  if (season === CURRENT_SEASON) {
    for (const [index, memberId] of pool.splice(0, 3).entries()) {
      const own = { leagueId: id, memberId, divisionIds: divisionIds.slice(0, index), hasPaid: index > 0 };
      db.freeAgents.add({ id: db.freeAgents.nextNumber(), ...own });
    }
  }
}

const playersOf = (teamId: string) => db.players.where(player => player.teamId === teamId);
const firstTeamOf = (divisionId: string, index = 0) => db.teams.where(team => team.divisionId === divisionId)[index]!;

/** Puts the demo accounts into teams. Each one replaces a player, so that the teams keep their size. */
function addAccountsToTeams() {
  const [member, captain, official] = ['m1', 'm2', 'm3'] as const;
  const replacePlayer = (teamId: string, place: number, memberId: string) => {
    playersOf(teamId)[place]!.memberId = memberId;
  };
  const [basketball, volleyball, soccer] = ['l1d1', 'l3d1', 'l4d1'].map(divisionId => firstTeamOf(divisionId)) as [
    Team,
    Team,
    Team,
  ];
  replacePlayer(basketball.id, 0, captain);
  replacePlayer(basketball.id, 1, member);
  replacePlayer(volleyball.id, 1, member);
  replacePlayer(volleyball.id, 2, official);
  replacePlayer(soccer.id, 0, captain);
  replacePlayer(soccer.id, 1, member);
  playersOf(soccer.id)[1]!.hasPaid = false;
  replacePlayer(firstTeamOf('l7d1').id, 0, captain);
  replacePlayer(firstTeamOf('l7d1').id, 1, member);
  replacePlayer(firstTeamOf('l12d1').id, 1, official);
  replacePlayer(firstTeamOf('l10d1').id, 1, member);
  replacePlayer(firstTeamOf('l10d1', 1).id, 0, captain);

  // The member has asked to join one team and is invited to another. A third player asks to join the captain's team.
  const asked = playersOf(firstTeamOf('l5d1').id)[7]!;
  Object.assign(asked, { memberId: member, isConfirmed: false, joinedOn: dayAt(-1, 12) });
  Object.assign(playersOf(basketball.id)[7]!, { isConfirmed: false, joinedOn: dayAt(-1, 15) });
  const inviting = firstTeamOf('l6d1');
  db.invitations.add({
    id: 'i1',
    teamId: inviting.id,
    memberId: member,
    invitedById: playersOf(inviting.id)[0]!.memberId,
    message: 'We need one more for the cup. Join us?',
    invitedOn: dayAt(-2, 10),
  });
}

/** The captain's basketball team has been challenged, and challenges another one itself. */
function addTeamChallenges() {
  const [own, other, third] = db.teams.where(team => team.divisionId === 'l1d1') as [Team, Team, Team];
  own.description = 'We play for fun and train on Tuesdays. Newcomers are welcome.';
  const challenge = (initiator: Team, acceptor: Team, availabilityInfo: string) =>
    db.teamChallenges.add({
      id: db.teamChallenges.nextNumber(),
      initiatorTeamId: initiator.id,
      acceptorTeamId: acceptor.id,
      availabilityInfo,
      contactInfo: db.members.get(rosterOf(initiator.id)[0]!.memberId).email,
    });
  challenge(other, own, 'Any evening after 6 PM.');
  challenge(own, third, 'Friday afternoon.');
}

/** The member and the captain have begun to fill in the forms of their basketball team. */
function addFormResponses() {
  const { id: teamId } = firstTeamOf('l1d1');
  for (const memberId of ['m1', 'm2']) {
    const add = (formId: string, fields: Pick<FormResponse, 'status' | 'isLocked'>) =>
      db.formResponses.add({
        ...fields,
        id: `${formId}-${memberId}`,
        formId,
        teamId,
        memberId,
        text: 'Alex, 555 0100',
        updatedOn: dayAt(-3, 14),
      });
    add('contact', { status: 1, isLocked: true });
    add('travel', { status: -1 });
  }
}

const FACILITIES = [
  {
    name: 'Mark Hall',
    recordCountsEnabled: true,
    areas: ['Main Gym', 'Weight Room', 'Climbing Wall'],
    surfaces: ['Court 1', 'Court 2', 'Court 3'],
  },
  { name: 'Toven Pool', recordCountsEnabled: true, areas: ['Pool Deck'], surfaces: ['Lanes 1 to 4', 'Lanes 5 to 8'] },
  { name: 'River Fields', recordCountsEnabled: false, areas: [], surfaces: ['Field A', 'Field B', 'Field C'] },
  { name: 'Rirodo Stadium', recordCountsEnabled: false, areas: [], surfaces: ['Turf', 'Track'] },
];

function addFacilities() {
  for (const { name, recordCountsEnabled, areas, surfaces } of FACILITIES) {
    const facility = db.facilities.add({
      id: db.facilities.nextNumber(),
      networkId: DEMO_SCHOOL_ID,
      name,
      address: `${between(1, 90)} Campus Drive`,
      description: `${name} is open to every member of the school. Bring your ID card.`,
      lat: 40.11 + db.facilities.all.length / 500,
      lon: -88.22 - db.facilities.all.length / 700,
      openHours: [null, ...Array(5).fill(['6:00am', '11:00pm']), ['9:00am', '5:00pm']],
      bannerImage: '',
      recordCountsEnabled,
      status: 0,
      statusNote: '',
    });
    const areaIds = areas.map(area => {
      const maxCount = pick([20, 40, 60, 120]);
      const record = { name: area, currentCount: between(0, maxCount), maxCount, lastUpdated: new Date() };
      return db.areas.add({ ...record, id: db.areas.nextNumber(), facilityId: facility.id }).id;
    });
    for (const [index, surface] of surfaces.entries()) {
      db.surfaces.add({
        id: db.surfaces.nextNumber(),
        facilityId: facility.id,
        areaId: areaIds.length > 0 ? areaIds[index % areaIds.length]! : null,
        name: surface,
        status: 0,
      });
    }
  }
  const fields = db.facilities.where(facility => facility.name === 'River Fields')[0]!;
  Object.assign(fields, { status: 1, statusNote: 'Rain expected, decision at 4 PM' });
  db.surfaces.where(surface => surface.name === 'Field C')[0]!.status = 2;
}

export function addProgramme() {
  addSeasons();
  addSports();
  addFacilities();
  for (const plan of LEAGUES) addLeague(plan);
  addAccountsToTeams();
  addTeamChallenges();
  addFormResponses();
}
