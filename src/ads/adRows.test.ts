import { adsAfterRow } from './adRows';

const placed = (total: number, first: number) =>
  Array.from({ length: Math.max(total, 7) }, (_, index) => adsAfterRow(index + 1, total, first).join('+'));

test('a native ad after the given row, or the last one; a banner after every third', () => {
  expect(placed(7, 6)).toEqual(['', '', 'Content', '', '', 'Native+Content', '']);
  expect(placed(2, 6).slice(0, 2)).toEqual(['', 'Native']);
  expect(placed(0, 6)[2]).toBe('Content');
});
