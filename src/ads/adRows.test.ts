/*
 * Joins the ads of each row into one string, so that a whole list can be compared at once.
 */
import { adsAfterRow } from './adRows';

/**
 * Asks for at least seven rows, so even an empty list has a row 3 to check.
 */
const placed = (total: number, first: number) =>
  Array.from({ length: Math.max(total, 7) }, (_, index) => adsAfterRow(index + 1, total, first).join('+'));

test('places a native ad after the given or last row, and a banner after every third row', () => {
  expect(placed(7, 6)).toEqual(['', '', 'Content', '', '', 'Native+Content', '']);
  expect(placed(2, 6).slice(0, 2)).toEqual(['', 'Native']);
  expect(placed(0, 6)[2]).toBe('Content');
});
