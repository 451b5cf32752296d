import { timePreference } from './actions';
import { marksLeft, rowsOf, type TimeSlotsVm } from './slots';

const reply = (unavailableIds: string): TimeSlotsVm => ({
  minTimeSlotsPerWeek: 2,
  numOfAvailableTimeSlots: 5,
  gameTimeSlotsList: [
    { gameType: 0, timeSlots: [] },
    {
      gameType: 0,
      timeSlots: [
        { day: 'Monday', dayTime: '1 17', hasAvailableTimeSlot: true, teamUnavailableTimeIds: unavailableIds },
        { day: 'Monday', dayTime: '1 18', hasAvailableTimeSlot: false, teamUnavailableTimeIds: '7' },
      ],
    },
  ],
});

test('a row says whose mark keeps the team from playing, and names its day once', () => {
  const [first, second] = rowsOf('week', reply('7'));
  expect(first).toMatchObject({ title: 'Monday', isOpen: false, isMarked: true });
  expect(second).toMatchObject({ title: '', isOpen: false, isMarked: false });
  expect(rowsOf('week', reply(''))[0]).toMatchObject({ isOpen: true, isMarked: false });
});

test('a team that has to be free more often than there are times has no marks left', () => {
  expect(marksLeft({ minTimeSlotsPerWeek: 2, numOfAvailableTimeSlots: 5 })).toBe(3);
  expect(marksLeft({ minTimeSlotsPerWeek: 6, numOfAvailableTimeSlots: 5 })).toBe(0);
});

test('of two quick marks the last one stays, and the other view is loaded anew', () => {
  const { reducer, initialState, types } = timePreference;
  const end = (operation: keyof typeof types, runNumber: number, data: TimeSlotsVm) => ({
    type: types[operation].replace('Async', 'Success'),
    data,
    start: { type: types[operation], runNumber },
  });
  let state = reducer(initialState, end('getTimeSlotByWeek', 1, reply('')));
  state = reducer(state, end('getTimeSlotByDetail', 2, reply('')));
  expect(state.outdated).toEqual([]);
  state = reducer(state, end('markTimeSlotByWeek', 4, reply('7')));
  state = reducer(state, end('markTimeSlotByWeek', 3, reply('')));
  expect(state.rows.week?.[0]?.isMarked).toBe(true);
  expect(state.outdated).toEqual(['detail']);
});
