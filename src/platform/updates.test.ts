import { Linking } from 'react-native';
import { links } from './links';
import { updateOnReturn } from './updates';

const mockUpdates = {
  isEnabled: true,
  checkForUpdateAsync: async () => ({ isAvailable: true }),
  fetchUpdateAsync: jest.fn(async () => {}),
  reloadAsync: jest.fn(async () => {}),
};
jest.mock('expo-updates', () => mockUpdates);

const MINUTE = 60_000;

test('what one return has downloaded starts at a later one, after a long absence and without a link', async () => {
  jest.useFakeTimers();
  jest.replaceProperty(globalThis as any, '__DEV__', false);
  const listen = jest.spyOn(Linking, 'addEventListener');
  links.subscribe(() => {});
  const comeBack = async (absence: number, link?: string) => {
    const update = updateOnReturn(absence);
    await jest.advanceTimersByTimeAsync(100);
    if (link) listen.mock.lastCall![1]({ url: link });
    await jest.advanceTimersByTimeAsync(1000);
    await update;
    return mockUpdates.reloadAsync.mock.calls.length;
  };
  expect(await comeBack(11 * MINUTE)).toBe(0);
  expect(mockUpdates.fetchUpdateAsync).toHaveBeenCalledTimes(1);
  expect(await comeBack(9 * MINUTE)).toBe(0);
  expect(await comeBack(11 * MINUTE, 'app://VoruDeVuz.aspx?voruDeVuz=ssoLogin')).toBe(0);
  jest.advanceTimersByTime(MINUTE);
  expect(await comeBack(11 * MINUTE)).toBe(1);
  jest.useRealTimers();
});
