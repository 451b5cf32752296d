import { CODES } from '../../src/core/AppConstants';
import type {
  AttendanceView,
  AttendingTeam,
  EventTeamMember,
} from '../../src/screens/league/editSportEventAttendance/actions';
import type { EnterResultView } from '../../src/screens/league/event/service';
import { db, isCaptain, isSuspended, nameOf, rosterOf } from '../db';
import type { EventResult, SportEvent } from '../db/records';
import { ApiError, type Context, post } from '../router';
import { screenView } from '../screenView';
import { canEditEvent, contestView, resultText, teamListsOf, teamWithResult } from './sportEvent';

/** Throws unless the caller is a member of the staff or an official. */
export function requireEditableEvent(context: Context): SportEvent {
  const event = db.events.get(context.input.sportEventId);
  if (!canEditEvent(context, event))
    throw new ApiError(CODES.ACCESS_VIOLATION, 'Only staff and officials may do this.');
  return event;
}

function attendingTeam(event: SportEvent, teamId: string): AttendingTeam {
  const team = db.teams.get(teamId);
  const teamMembers = rosterOf(teamId).map(({ memberId }): EventTeamMember => {
    const member = db.members.get(memberId);
    return {
      teamId,
      memberId,
      isPlayed: event.playedIds.has(memberId),
      photo: member.photo,
      plainName: nameOf(member),
      nameSuffix: '',
      shouldCrossOutName: isSuspended(memberId, team),
    };
  });
  const teamCheckStatus = teamMembers.every(({ isPlayed }) => isPlayed) ? 2 : 0;
  return { teamId, teamName: team.name, teamLogo: team.logo, teamCheckStatus, teamMembers };
}

/** The entered result. Undefined if nothing was chosen, which the app sends as numbers below 0. */
function enteredResult({ resultType }: SportEvent, sent: EventResult = {}): EventResult | undefined {
  const { hours = -1, minutes = -1, seconds = -1, score, position = -1 } = sent;
  if (resultType === 0) {
    if (Math.max(hours, minutes, seconds) < 0) return undefined;
    if (Math.min(hours, minutes, seconds) < 0) throw new ApiError(1, 'A time has hours, minutes and seconds.');
    return { hours, minutes, seconds };
  }
  if (resultType === 1) return score ? { score: String(score) } : undefined;
  return position > 0 ? { position } : undefined;
}

function saveResult(event: SportEvent, { teamId, teamResult }: { teamId: string; teamResult?: EventResult }) {
  if (!event.teamIds.includes(teamId)) throw new ApiError(1, 'This team takes no part.');
  const result = enteredResult(event, teamResult);
  if (result) event.results.set(teamId, result);
  else event.results.delete(teamId);
}

/** Staff and officials enter the attendance and all results. A captain can report the result of their own team. */
export const sportEventEditors = [
  post('/v3/views/mobile/leagues/sportevent/editattendance', context => {
    const event = requireEditableEvent(context);
    return screenView<AttendanceView>(context, {
      editAttendanceVm: { eventSubject: event.subject, ...teamListsOf(event, attendingTeam) },
    });
  }),
  post('/v3/leagues/sportevent/saveattendance', context => {
    const { playedIds } = requireEditableEvent(context);
    for (const { memberId, isPlayed } of context.input.membersAttendance ?? []) {
      if (isPlayed) playedIds.add(memberId);
      else playedIds.delete(memberId);
    }
  }),

  post('/v3/views/mobile/leagues/sportevent/enterresult', context => {
    const event = requireEditableEvent(context);
    return screenView<EnterResultView>(context, {
      enterResultVm: {
        eventSubject: event.subject,
        resultType: event.resultType,
        ...teamListsOf(event, teamWithResult),
        ...contestView(event),
      },
    });
  }),
  post('/v3/leagues/sportevent/saveresult', context => {
    const event = requireEditableEvent(context);
    const { eventTeamList, staggeredStartTimes, pickEmGameWinner } = context.input;
    if (event.pickEm) {
      event.pickEm.winners = pickEmGameWinner ?? {};
      return;
    }
    const started = (staggeredStartTimes ?? []).flatMap((start: any) => start.staggeredTimeTeamList ?? []);
    for (const team of [...(eventTeamList ?? []), ...started]) saveResult(event, team);
  }),
  post('/v3/leagues/sportevent/reportteamresult', ({ input, requireMember }) => {
    const event = db.events.get(input.sportEventId);
    const { teamId } = input.eventTeam ?? {};
    if (!isCaptain(requireMember().id, teamId)) {
      throw new ApiError(CODES.ACCESS_VIOLATION, 'Only the captain may report the result.');
    }
    saveResult(event, input.eventTeam);
    return resultText(event, teamId);
  }),
];
