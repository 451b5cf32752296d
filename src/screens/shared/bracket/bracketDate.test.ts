import { bracketDate } from './bracketDate';

test.each([
  [{ startDate: '2024-03-16T00:00:00' }, { month: 'Mar', day: 15, ordinal: 'th', time: '12:00AM' }],
  [{ startDate: '2024-03-16T00:00:01' }, { month: 'Mar', day: 16, ordinal: 'th', time: undefined }],
  [{ startDate: '2024-03-22T19:30:00' }, { month: 'Mar', day: 22, ordinal: 'nd', time: '7:30PM' }],
  [{ startDate: '2024-03-11T12:05:00' }, { month: 'Mar', day: 11, ordinal: 'th', time: '12:05PM' }],
  [{ startDate: '1900-01-01T00:00:01' }, 'none'],
  [{ startDate: '1900-01-01T00:00:01', status: 1 }, 'final'],
  [{ startDate: '2024-03-16T12:00:00', status: 1, team1Id: 'BYE' }, 'none'],
])('shows the date of the playoff game %j as %j', (game, shown) => {
  expect(bracketDate({ status: 0, ...game })).toEqual(shown);
});
