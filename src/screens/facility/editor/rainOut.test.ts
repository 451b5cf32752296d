import dayjs from 'dayjs';
import { minutesOf } from './halfHours';
import { isChannelChosen, type RainOutRecord, rainOutProblems, toggleChannel, withOpening } from './rainOut';

const TEXTS = 'screens.facility.editFacility';
const tomorrow = dayjs().add(1, 'day').format('M/D/YYYY');
const today = dayjs().format('YYYY-MM-DD');
const yesterday = dayjs().subtract(1, 'day').format('YYYY-MM-DD');
const closed: RainOutRecord = { status: 2, autoOpenType: 2 };

test('accepts the day and the time of an opening one after the other, unless they have passed', () => {
  const withDay = withOpening(closed, { date: tomorrow })!;
  expect(rainOutProblems(withDay, TEXTS)).toEqual(['Please choose valid open date time']);
  const whole = withOpening(withDay, { time: '8:30am' })!;
  expect(rainOutProblems(whole, TEXTS)).toEqual([]);
  expect(withOpening(whole, { date: yesterday })).toBeUndefined();
  expect(withOpening(closed, { date: yesterday })).toBeUndefined();
  expect(withOpening(closed, { date: today })).toBeDefined();
  // The time of the earlier opening has already passed today, so it is cleared.
  const earlier = { ...closed, specificOpenDateTime: { date: '1/1/1900', time: '12:00am' } };
  expect(withOpening(earlier, { date: today })?.specificOpenDateTime).toEqual({ date: today, time: '' });
});

test.each([
  ['an open facility', { ...closed, status: 0 }, []],
  ['a facility that is opened manually', { ...closed, autoOpenType: 1 }, []],
  [
    'an opening in the past',
    { ...closed, specificOpenDateTime: { date: yesterday, time: '12:00am' } },
    ['Auto open date should later than now.'],
  ],
  [
    'an alert without a channel',
    { status: 1, showSendRainOutAlertPanel: true, rainOutAlertNote: 'Rain' },
    ['Please input some alert note and choose at least one way to send message.'],
  ],
  [
    'an alert with a channel',
    { status: 1, showSendRainOutAlertPanel: true, rainOutAlertNote: 'Rain', rainOutSendTo: 'Text|' },
    [],
  ],
])('validates the rain-out settings of a facility: %s', (_case, record: RainOutRecord, problems) => {
  expect(rainOutProblems(record, TEXTS)).toEqual(problems);
});

test('keeps the alert channels in the order in which they were chosen', () => {
  let record = { ...closed, rainOutSendTo: 'Email|' };
  record = { ...record, rainOutSendTo: toggleChannel(record, 'PushNotification') };
  expect(record.rainOutSendTo).toBe('Email|PushNotification|');
  expect(toggleChannel(record, 'Email')).toBe('PushNotification|');
  expect([isChannelChosen(record, 'PushNotification'), isChannelChosen(record, 'Text')]).toEqual([true, false]);
});

test('reads 12:00am as the start of the day', () => {
  expect(['12:00am', '12:30pm', '11:30pm'].map(minutesOf)).toEqual([0, 750, 1410]);
});
