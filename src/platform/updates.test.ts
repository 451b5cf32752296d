import { Linking } from 'react-native';
import { links } from './links';
import { updateOnResume } from './updates';

const mockUpdates = {
  isEnabled: true,
  checkForUpdateAsync: async () => ({ isAvailable: true }),
  fetchUpdateAsync: jest.fn(async () => {}),
  reloadAsync: jest.fn(async () => {}),
};
jest.mock('expo-updates', () => mockUpdates);

const MINUTE = 60_000;

test('restarts with downloaded code after a long absence, unless a link has opened the app', async () => {
  jest.useFakeTimers();
  jest.replaceProperty(globalThis as any, '__DEV__', false);
  const listen = jest.spyOn(Linking, 'addEventListener');
  links.subscribe(() => {});
  const onNoRestart = jest.fn();
  const resume = async (absence: number, link?: string) => {
    onNoRestart.mockClear();
    updateOnResume(() => absence, onNoRestart);
    await jest.advanceTimersByTimeAsync(100);
    if (link) listen.mock.lastCall![1]({ url: link });
    await jest.advanceTimersByTimeAsync(1000);
    return [mockUpdates.reloadAsync.mock.calls.length, onNoRestart.mock.calls.length];
  };
  expect(await resume(11 * MINUTE)).toEqual([0, 1]);
  expect(mockUpdates.fetchUpdateAsync).toHaveBeenCalledTimes(1);
  expect(await resume(9 * MINUTE)).toEqual([0, 1]);
  expect(await resume(11 * MINUTE, 'app://VoruDeVuz.aspx?voruDeVuz=ssoLogin')).toEqual([0, 1]);
  jest.advanceTimersByTime(MINUTE);
  // The app restarts, so `onNoRestart` isn't called.
  expect(await resume(11 * MINUTE)).toEqual([1, 0]);
  jest.useRealTimers();
});
