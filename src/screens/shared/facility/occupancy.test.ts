import { AppColors } from '@/ui/styles';
import { occupancy } from './OccupancyRing';

const { webWin, webWarning, webLoss, webTies } = AppColors.brand;

test.each([
  [0, 0, '0%', 0, webWin],
  [0.49, 0, '49%', 0.49, webWin],
  [0.5, 0, '50%', 0.5, webWin],
  [0.79, 0, '79%', 0.79, webWarning],
  [1 / 3, 0, '33.33%', 1 / 3, webWin],
  [0.8, 0, '80%', 0.8, webLoss],
  [1, 0, 'Full', 1, webLoss],
  [1.2, 0, '120%', 1, webLoss],
  [0.2, 2, 'Closed', 1, webTies],
])('shows an occupancy of %d (facility status %d) as "%s"', (ratio, status, title, percentage, frontColor) => {
  expect(occupancy(ratio, status)).toMatchObject({ title, percentage, frontColor });
});

test('warns of a half-full area in the school’s list', () => {
  expect(occupancy(0.5, 0, true).frontColor).toBe(webWarning);
});
