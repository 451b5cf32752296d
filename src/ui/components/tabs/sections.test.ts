import { inOrder, type StickySection, stuckCount, visibleGroups } from './sections';

const day = (key: string, y: number, level = 0, height = 30): StickySection => ({ key, y, level, height, data: key });
const days = inOrder([day('tue', 500), day('mon', 100), day('wed', 900)]);

test.each([
  ['the top', 0, 0],
  ['just before the first header', 99, 0],
  ['the first header', 100, 1],
  ['the second header at the bottom of the first', 470, 2],
  ['a jump far down', 5000, 3],
])('%s', (_name, offset, count) => expect(stuckCount(days, offset, 0)).toBe(count));

test('a header that was never laid out is not stuck, nor are those behind it', () => {
  expect(stuckCount([day('a', 0), day('b', 0, 0, 0), day('c', 90)], 1000, 0)).toBe(1);
  expect(stuckCount(days, 250, 180)).toBe(0);
});

test('nested headers stay under their own; only the last two groups are drawn', () => {
  const sports = [day('spring', 10), day('soccer', 40, 1), day('tennis', 300), day('golf', 600)];
  expect(visibleGroups(sports, 2)).toMatchObject([{ key: 'spring', height: 60 }]);
  expect(visibleGroups(sports, 4).map(group => group.key)).toEqual(['tennis', 'golf']);
});
