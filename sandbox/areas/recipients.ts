import { nameOf, placeOf, rosterOf, school } from '../school';
import type { League, Member, Recipient, Team } from '../school/records';

/** Who is meant by the filters of the staff's message center. */

export type Filter = Record<string, unknown>;

const ALL = 'all';
const isOpen = (wanted: unknown) => wanted === undefined || wanted === null || wanted === '' || wanted === ALL;
const fits = (wanted: unknown, actual: unknown) => isOpen(wanted) || String(wanted) === String(actual);
/** Yes and no are sent as 1 and 0, "either" as -1. */
const answers = (wanted: unknown, actual: boolean) =>
  isOpen(wanted) || Number(wanted) === -1 || (Number(wanted) === 1) === actual;

export const isMemberOf = (networkId: string) => (member: Member) =>
  member.memberships.some(membership => membership.networkId === networkId);

const personFits = (networkId: string, filter: Filter) => (member: Member) => {
  const membership = member.memberships.find(at => at.networkId === networkId);
  const isOf = ({ memberId }: { memberId: string }) => memberId === member.id;
  return (
    fits(filter.userStatus, membership?.affiliation) &&
    fits(filter.gender, member.gender) &&
    fits(filter.classification, member.gradYear) &&
    answers(filter.suspendedStatus, school.suspensions.all.some(isOf)) &&
    answers(filter.playerEligibility, !membership?.unsignedWaivers?.length) &&
    answers(filter.ssoPlayerEligibility, !membership?.isOffSheet) &&
    answers(filter.forms, school.formResponses.all.some(isOf)) &&
    answers(
      filter.quizzes,
      school.quizResults.all.some(result => isOf(result) && result.isPassed),
    )
  );
};

/** "2026-03-07" and "14:30 PM": the hour counts to 24 all the same. */
const momentOf = (date: unknown, time: unknown) => new Date(`${date}T${String(time ?? '00:00').slice(0, 5)}:00`);

function playsThen(team: Team, filter: Filter): boolean {
  if (Number(filter.enableDate) !== 1) return true;
  const [start, end] = [momentOf(filter.startDate, filter.startTime), momentOf(filter.endDate, filter.endTime)];
  return school.games.all.some(game => {
    const surface = school.surfaces.get(game.surfaceId);
    return (
      [game.team1Id, game.team2Id].includes(team.id) &&
      game.start >= start &&
      game.start <= end &&
      fits(filter.facilityId, surface.facilityId) &&
      fits(filter.surfaceId, surface.id)
    );
  });
}

const leagueFits = (league: League, networkId: string, { category, yearSeason, sportsId, leagueId }: Filter) => {
  const sport = school.sports.get(league.sportId);
  return (
    sport.networkId === networkId &&
    fits(category, sport.isClub ? 'club' : 'intramural') &&
    fits(yearSeason, league.seasonId) &&
    fits(sportsId, sport.id) &&
    fits(leagueId, league.id)
  );
};

/** The teams that a filter means; the tabs have names of their own for some of its parts. */
export function teamsOf(networkId: string, filter: Filter): Team[] {
  const name = String(filter.teamName ?? '').toLowerCase();
  return school.teams.where(team => {
    const league = school.leagues.get(team.leagueId);
    const roster = rosterOf(team.id);
    return (
      team.name.toLowerCase().includes(name) &&
      leagueFits(league, networkId, filter) &&
      fits(filter.divisionId, team.divisionId) &&
      answers(filter.approvedTeams ?? filter.activeTeam, !!team.divisionId) &&
      answers(
        filter.paidTeams ?? filter.paidTeam,
        roster.some(player => player.isCaptain && player.hasPaid),
      ) &&
      answers(filter.teamPlayerReq ?? filter.teamBlewMinPlayerReq, roster.length < league.minPlayers) &&
      answers(
        filter.teamInPlayoff,
        school.playoffs.all.some(({ seeds }) => seeds.includes(team.id)),
      ) &&
      playsThen(team, filter)
    );
  });
}

const TEAM_PARTS = ['category', 'yearSeason', 'sportsId', 'leagueId', 'divisionId'];
const TEAM_ANSWERS = ['approvedTeams', 'paidTeams', 'paidPlayer', 'teamPlayerReq', 'teamInPlayoff', 'enableDate'];

/** Without a word about teams the filter means the whole school. */
function peopleOf(networkId: string, filter: Filter): Member[] {
  const people = school.members.where(isMemberOf(networkId)).filter(personFits(networkId, filter));
  const meansTeams =
    TEAM_PARTS.some(part => !isOpen(filter[part])) || TEAM_ANSWERS.some(part => Number(filter[part] ?? -1) !== -1);
  if (!meansTeams) return people;
  const players = teamsOf(networkId, filter).flatMap(team => rosterOf(team.id));
  const ids = new Set(players.filter(({ hasPaid }) => answers(filter.paidPlayer, hasPaid)).map(one => one.memberId));
  return people.filter(member => ids.has(member.id));
}

function participantsOf(networkId: string, kind: 'fitness' | 'reservation', filter: Filter): Member[] {
  const day = (date: Date) => date.toISOString().slice(0, 10);
  const ids = new Set(
    school.sessions
      .where(session => {
        const { id, networkId: schoolId, kind: actual } = school.classes.get(session.classId);
        const isThen =
          Number(filter.enableDate) !== 1 ||
          (day(session.start) >= String(filter.startDateStr) && day(session.start) <= String(filter.endDateStr));
        return (
          schoolId === networkId &&
          actual === kind &&
          fits(filter.classId, id) &&
          fits(filter.sessionId, session.id) &&
          isThen
        );
      })
      .flatMap(({ memberIds, waitlistIds }) => [
        ...(answers(filter.waitlist, false) ? memberIds : []),
        ...(answers(filter.waitlist, true) ? waitlistIds : []),
      ]),
  );
  return school.members.where(member => ids.has(member.id)).filter(personFits(networkId, filter));
}

/** Everybody at the school whom an entry of a recipient list stands for. */
export function membersOf(networkId: string, { type, idOrSql }: Recipient): Member[] {
  if (type === 1) return school.members.where(isMemberOf(networkId)).filter(({ id }) => id === idOrSql);
  if (type === 4) {
    const team = school.teams.find(idOrSql);
    const isOwn = team && placeOf(team).network.id === networkId;
    return isOwn ? rosterOf(team.id).map(({ memberId }) => school.members.get(memberId)) : [];
  }
  if (type === 2) return [];
  const { tab, filter } = JSON.parse(idOrSql) as { tab: string; filter: Filter };
  if (tab === 'fitness' || tab === 'reservation') return participantsOf(networkId, tab, filter);
  return peopleOf(networkId, filter);
}

/** A group of whoever fits the filter now, and again when the message is sent. */
export function groupOf(networkId: string, tab: string, filter: Filter, desc: string): Recipient {
  const group: Recipient = {
    desc,
    type: 3,
    idOrSql: JSON.stringify({ tab, filter }),
    count: 0,
    email: '',
    cellPhone: '',
  };
  const count = membersOf(networkId, group).length;
  return { ...group, count, desc: `${desc} (${count} recipients)` };
}

export const recipientOf = (member: Member): Recipient => ({
  desc: nameOf(member),
  type: 1,
  idOrSql: member.id,
  count: 1,
  email: member.email,
  cellPhone: member.cellPhone,
});
