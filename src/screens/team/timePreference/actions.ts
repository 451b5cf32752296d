import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { sequential } from '@/core/api/sequential';
import { commonView } from '@/core/commonView';
import { defineSlice, type EndAction, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { marksLeft, rowsOf, type SlotRow, type SlotView, type TimeSlotsVm } from './slots';

export interface TimePreferenceState extends SliceState {
  /** Nothing until a view is first loaded. */
  rows: Partial<Record<SlotView, SlotRow[]>>;
  /** The run of the newest mark that is through. Replies from before it don't know of it. */
  lastMark: number;
  minTimeSlotsPerWeek: number;
  numOfAvailableTimeSlots: number;
}

const INITIAL_STATE: TimePreferenceState = {
  ...emptySlice(),
  rows: {},
  lastMark: 0,
  minTimeSlotsPerWeek: 0,
  numOfAvailableTimeSlots: 0,
};

const take =
  (view: SlotView, isMark = false) =>
  (state: TimePreferenceState, { data, start: { runNumber } }: EndAction<TimeSlotsVm>): TimePreferenceState => {
    if (runNumber < state.lastMark && state.rows[view]) return state;
    const { minTimeSlotsPerWeek, numOfAvailableTimeSlots } = view === 'week' ? data : state;
    return {
      ...state,
      rows: { ...state.rows, [view]: rowsOf(view, data) },
      lastMark: isMark ? runNumber : state.lastMark,
      minTimeSlotsPerWeek,
      numOfAvailableTimeSlots,
    };
  };

const path = (teamId: string, endpoint: string) => `/v3/teams/${encodeURIComponent(teamId)}/timeslots/${endpoint}`;

const load = (view: SlotView) =>
  query(
    (teamId: string, onSuccess: OnSuccess<TimeSlotsVm>, onFailure: OnFailure) =>
      ApiService.get(path(teamId, `${view}view`), null, onSuccess, onFailure),
    { skipsAccountCheck: true, target: () => view, done: take(view) },
  );

/** Marks a time as one at which the team can't play, or takes the mark back. The newest reply knows of all marks. */
const mark = (view: SlotView) =>
  operation(
    sequential(
      (teamId: string, _key: string, vo: object, onSuccess: OnSuccess<TimeSlotsVm>, onFailure: OnFailure) =>
        ApiService.post(path(teamId, `mark${view}`), { ...vo }, onSuccess, onFailure),
      (teamId, key) => [teamId, key],
    ),
    { skipsAccountCheck: true, target: (_teamId, key) => key, done: take(view, true) },
  );

export const timePreference = defineSlice('screens.team.timePreference', INITIAL_STATE, {
  loadScreenView: commonView(),
  getTimeSlotByWeek: load('week'),
  getTimeSlotByDetail: load('detail'),
  markTimeSlotByWeek: mark('week'),
  markTimeSlotByDetail: mark('detail'),
});

export const weekMark = (teamId: string, row: SlotRow, state: TimePreferenceState) => ({
  hasUnavailableTimeSlot: row.hasUnavailableTimeSlot,
  teamUnavailableTimeIds: row.teamUnavailableTimeIds,
  minTimeSlotsPerWeek: state.minTimeSlotsPerWeek,
  numOfTimesCanBeMarkedOff: marksLeft(state),
  dayTime: row.dayTime,
  gameType: row.gameType,
  teamId,
});

export const detailMark = ({ hasAvailableTimeSlot, timeSlot, teamUnavailableTimeIds, gameType }: SlotRow) => ({
  hasAvailableTimeSlot,
  timeSlot,
  teamUnavailableTimeIds,
  gameType,
});
