import { type StickySection, sortSections, stuckCount, visibleGroups } from './sections';

const day = (key: string, y: number, level = 0, height = 30): StickySection => ({ key, y, level, height, data: key });
const days = sortSections([day('tue', 500), day('mon', 100), day('wed', 900)]);

test.each([
  ['at the top', 0, 0],
  ['just before the first header', 99, 0],
  ['at the first header', 100, 1],
  ['when the second header touches the first one', 470, 2],
  ['after a jump far down', 5000, 3],
])('counts the sticky headers %s', (_name, offset, count) => expect(stuckCount(days, offset, 0)).toBe(count));

test('ignores headers without a layout, and all headers after them', () => {
  expect(stuckCount([day('a', 0), day('b', 0, 0, 0), day('c', 90)], 1000, 0)).toBe(1);
  expect(stuckCount(days, 250, 180)).toBe(0);
});

test('groups nested headers with their own header, and returns only the last two groups', () => {
  const sports = [day('spring', 10), day('soccer', 40, 1), day('tennis', 300), day('golf', 600)];
  expect(visibleGroups(sports, 2)).toMatchObject([{ key: 'spring', height: 60 }]);
  expect(visibleGroups(sports, 4).map(group => group.key)).toEqual(['tennis', 'golf']);
});
