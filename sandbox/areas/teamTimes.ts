import dayjs from 'dayjs';
import type { TimeSlot, TimeSlotGroup, TimeSlotsVm } from '../../src/screens/team/timePreference/slots';
import { gamesOf, hierarchyOf } from '../db';
import type { Team } from '../db/records';
import { ApiError, type Context, get, post } from '../router';
import { requireTeamAdmin } from './teamRights';

/** The times at which a team can't play. */

const DAYS = [1, 2, 3, 4, 5];
const HOURS = [17, 18, 19, 20];
/** A team must be available at this many times in each week. */
const MIN_FREE_TIMES = 12;

const REGULAR_GAMES = 0;
const DAY_NAMES = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];
const formatHour = (hour: number) => dayjs().hour(hour).minute(0).format('h:mm A');
const keyOf = (day: dayjs.Dayjs, hour: number) => `${day.format('YYYY-MM-DD')} ${hour}`;

/** The weeks that are left of the team's season. Each one begins on a Sunday. */
function weeksOf(team: Team) {
  const { start, end } = hierarchyOf(team).season;
  const first = dayjs(start).startOf('week');
  const weeks = Array.from({ length: dayjs(end).diff(first, 'week') + 1 }, (_, week) => first.add(week, 'week'));
  const left = weeks.filter(week => week.add(6, 'day').isAfter(dayjs()));
  return left.map(sunday => ({ number: weeks.indexOf(sunday) + 1, sunday }));
}

const isUnavailable = (team: Team, key: string) => !!team.unavailable?.has(key);
/** The keys of a weekly time, one for each week that is left. */
const keysOf = (team: Team, day: number, hour: number) =>
  weeksOf(team).map(({ sunday }) => keyOf(sunday.add(day, 'day'), hour));

/** The number of free times in the week with the fewest of them. */
function countFreeTimes(team: Team, marks = team.unavailable): number {
  const counts = weeksOf(team).map(({ sunday }) => {
    const ofWeek = DAYS.flatMap(day => HOURS.map(hour => keyOf(sunday.add(day, 'day'), hour)));
    return ofWeek.filter(key => !marks?.has(key)).length;
  });
  return Math.min(DAYS.length * HOURS.length, ...counts);
}

/** The first time, a week from now or later, at which all of the teams can play and have no other game. */
export function commonTime(teams: readonly Team[]): Date {
  const games = teams.flatMap(({ id }) => gamesOf(id));
  const isFree = (day: dayjs.Dayjs, hour: number) =>
    !teams.some(team => isUnavailable(team, keyOf(day, hour))) &&
    !games.some(({ start }) => Math.abs(day.hour(hour).diff(start, 'minute')) < 60);
  for (let day = dayjs().startOf('day').add(1, 'week'); ; day = day.add(1, 'day')) {
    const hour = DAYS.includes(day.day()) && HOURS.find(one => isFree(day, one));
    if (hour) return day.hour(hour).toDate();
  }
}

const limits = (team: Team) => ({ minTimeSlotsPerWeek: MIN_FREE_TIMES, numOfAvailableTimeSlots: countFreeTimes(team) });

const weekView = (team: Team): TimeSlotsVm => ({
  ...limits(team),
  gameTimeSlotsList: DAYS.map(day => ({
    gameType: REGULAR_GAMES,
    timeSlots: HOURS.map((hour): TimeSlot => {
      const keys = keysOf(team, day, hour);
      const marked = keys.filter(key => isUnavailable(team, key));
      return {
        day: DAY_NAMES[day],
        duration: `${formatHour(hour)} - ${formatHour(hour + 1)}`,
        dayTime: `${day} ${hour}`,
        hasAvailableTimeSlot: marked.length < keys.length,
        hasUnavailableTimeSlot: marked.length > 0,
        teamUnavailableTimeIds: marked.join(','),
      };
    }),
  })),
});

const detailView = (team: Team): TimeSlotsVm => ({
  ...limits(team),
  gameTimeSlotsList: weeksOf(team).map(({ number, sunday }): TimeSlotGroup => {
    const timeSlots = DAYS.flatMap(day =>
      HOURS.map((hour): TimeSlot => {
        const date = sunday.add(day, 'day');
        const key = keyOf(date, hour);
        return {
          text: `${date.format('ddd, MMM D')}, ${formatHour(hour)}`,
          timeSlot: key,
          hasAvailableTimeSlot: !isUnavailable(team, key),
          teamUnavailableTimeIds: isUnavailable(team, key) ? key : '',
        };
      }),
    );
    return { gameType: REGULAR_GAMES, weekNdx: number, timesOfWeek: timeSlots.length, timeSlots };
  }),
});

/**
 * Marks times as unavailable, or removes their marks if the captain saw any (`seenMarks`). Two captains who mark the
 * same time at once both set the mark, and don't undo each other's. Throws if too few times of a week stay free.
 */
function toggle(team: Team, keys: string[], seenMarks?: string) {
  const marks = new Set(team.unavailable);
  const isFree = !seenMarks;
  for (const key of keys) isFree ? marks.add(key) : marks.delete(key);
  if (isFree && countFreeTimes(team, marks) < MIN_FREE_TIMES)
    throw new ApiError(1, `The team has to be free at ${MIN_FREE_TIMES} times of each week.`);
  team.unavailable = marks;
}

const teamOf = (context: Context) => requireTeamAdmin(context, context.params.id);

export const teamTimes = [
  get('/v3/teams/:id/timeslots/weekview', context => weekView(teamOf(context))),
  get('/v3/teams/:id/timeslots/detailview', context => detailView(teamOf(context))),
  post('/v3/teams/:id/timeslots/markweek', context => {
    const team = teamOf(context);
    const [day = 0, hour = 0] = String(context.input.dayTime).split(' ').map(Number);
    if (!DAYS.includes(day) || !HOURS.includes(hour)) throw new ApiError(1, 'No games are played at this time.');
    toggle(team, keysOf(team, day, hour), context.input.teamUnavailableTimeIds);
    return weekView(team);
  }),
  post('/v3/teams/:id/timeslots/markdetail', context => {
    const team = teamOf(context);
    const key = String(context.input.timeSlot);
    const isOffered = DAYS.some(day => HOURS.some(hour => keysOf(team, day, hour).includes(key)));
    if (!isOffered) throw new ApiError(1, 'No games are played at this time.');
    toggle(team, [key], context.input.teamUnavailableTimeIds);
    return detailView(team);
  }),
];
