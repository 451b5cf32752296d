import { eventsFrom, windowOf, withEvents } from './agenda';

test('fills every requested day, and no other', () => {
  const [start, end] = windowOf('2024-02-01');
  const event = (startDate: string) => ({ id: startDate, title: '', startDate, startTime: '' });
  const kept = [event('4/9/2024')];
  const agenda = withEvents({ '2024-04-09': kept }, [event('1/10/2024'), event('05/01/2024')], start, end);
  expect([start, end]).toEqual(['2023-12-30', '2024-04-07']);
  expect(Object.keys(agenda)).toHaveLength(99 + 1);
  expect([agenda['2024-01-10'], agenda['2024-04-06'], agenda['2024-04-07'], agenda['2024-04-09']]).toEqual([
    [event('1/10/2024')],
    [],
    undefined,
    kept,
  ]);
});

test('continues past the end of a month, up to the first day that has not loaded', () => {
  const event = { id: 1, title: '', startDate: '', startTime: '' };
  const agenda = { '2024-01-30': [event], '2024-01-31': [], '2024-02-01': [event], '2024-02-03': [event] };
  expect(eventsFrom(agenda, '2024-01-31')).toEqual([['2024-02-01', [event]]]);
});
