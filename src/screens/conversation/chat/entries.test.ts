/*
 * Checks the two choices made for a message by comparing it with the older one before it: whether
 * a time stands above it, and whether the name is left out.
 */
import { isGroupedWith, showsTime } from './entries';

/**
 * The empty fields play no part in either choice, which depends on the sender and the time.
 */
const entry = (createdOn: string, userId = 'm1') => ({ id: '', html: '', userName: '', userId, createdOn });

// Exactly ten minutes is a difference of 600000 ms, which isn't above the limit. One second more
// is.
test.each([
  ['shows no time above a message after ten minutes', '2026-05-04T10:10:00', '2026-05-04T10:00:00', false],
  ['shows the time above a message after more than ten minutes', '2026-05-04T10:10:01', '2026-05-04T10:00:00', true],
  ['shows the time above a message on a new day', '2026-05-05T00:01:00', '2026-05-04T23:58:00', true],
  ['shows no time above a message with an invalid one', 'no time', '2026-05-04T10:00:00', false],
  ['shows the time above the first message', 'no time', undefined, true],
])('%s', (_case, time, before, shown) =>
  expect(showsTime(entry(time), before ? entry(before) : undefined)).toBe(shown),
);

// Three minutes across midnight separate two messages, while almost fifteen hours within one day
// don't.
test('shows the name again on a new day and after a message of somebody else', () => {
  const [late, early] = [entry('2026-05-05T00:01:00'), entry('2026-05-04T23:58:00')];
  expect(isGroupedWith(late, early)).toBe(false);
  expect(isGroupedWith(early, entry('2026-05-04T09:00:00'))).toBe(true);
  expect(isGroupedWith(early, entry('2026-05-04T09:00:00', 'm2'))).toBe(false);
});
