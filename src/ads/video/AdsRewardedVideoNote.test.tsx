import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AdsRewardedVideoNote } from './AdsRewardedVideoNote';

test('opens again after it was closed, if the parent renders it with `isShow`', async () => {
  render(<AdsRewardedVideoNote isShow />);
  expect(screen.getByText(/^Quelvaris is a completely free site/)).toBeTruthy();
  await act(async () => fireEvent.press(screen.getByText('Close')));
  expect(screen.queryByText('Close')).toBeNull();
  screen.rerender(<AdsRewardedVideoNote isShow />);
  expect(screen.getByText('Close')).toBeTruthy();
});
