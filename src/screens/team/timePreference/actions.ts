import { endpoint, get, post } from '@/core/api/endpoint';
import { sequential } from '@/core/api/sequential';
import { commonView } from '@/core/commonView';
import { defineSlice, type EndAction, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { marksLeft, rowsOf, type SlotRow, type SlotView, type TimeSlotsVm } from './slots';

export interface TimePreferenceState extends SliceState {
  /** A view has no rows until it has loaded. */
  rows: Partial<Record<SlotView, SlotRow[]>>;
  /** The number of the newest run that has saved a mark. Replies to earlier runs don't contain this mark. */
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

const storeSlots =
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

const path = (teamId: string, action: string) => `/v3/teams/${encodeURIComponent(teamId)}/timeslots/${action}`;

const load = (view: SlotView) =>
  query(
    endpoint((teamId: string) => get<TimeSlotsVm>(path(teamId, `${view}view`), null)),
    { target: _teamId => view, done: storeSlots(view) },
  );

/** Marks a time at which the team can't play, or removes the mark. The newest reply contains all marks. */
const mark = (view: SlotView) =>
  operation(
    sequential(
      endpoint((teamId: string, _key: string, vo: object) => post<TimeSlotsVm>(path(teamId, `mark${view}`), { ...vo })),
      (teamId, key) => [teamId, key],
    ),
    { target: (_teamId, key) => key, done: storeSlots(view, true) },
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
