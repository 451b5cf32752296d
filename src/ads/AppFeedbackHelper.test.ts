/*
 * Checks how the start counter reads, raises and writes back its stored record. Fake timers fix
 * the date, and `startApp` loads the module afresh, so a value that survives a second start must
 * have come from storage.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { FEED_BACK_HELPER_STORAGE_KEY as KEY } from '@/core/AppValues';

const NOW = '2026-03-01T08:00:00.000Z';

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(NOW) });
});
afterEach(() => jest.useRealTimers());

/** Starts the app again: only the stored record is left of earlier runs. */
async function startApp() {
  jest.resetModules();
  // The reset also drops the storage mock from the module registry. Handing over the same object
  // keeps the stored record readable for the new module.
  jest.doMock('@react-native-async-storage/async-storage', () => AsyncStorage);
  const { AppFeedbackHelper } = require('./AppFeedbackHelper') as typeof import('./AppFeedbackHelper');
  AppFeedbackHelper.log();
  // `log` is still waiting for storage here, so the getter shows the initial 0.
  expect(AppFeedbackHelper.appOpenTimes).toBe(0);
  await jest.advanceTimersByTimeAsync(3000);
  return AppFeedbackHelper;
}

test.each([
  ['nothing', null, 1],
  ['only a count', '{"appOpenTimes":4}', 5],
  ['an empty count', '{"appOpenTimes":null,"firstAppOpenDateTime":null}', 1],
  ['a broken record', '{"appOpen', 1],
])('counts a start of the app when %s is stored', async (_name, stored, appOpenTimes) => {
  await AsyncStorage.clear();
  if (stored) await AsyncStorage.setItem(KEY, stored);
  const helper = await startApp();
  expect(helper).toMatchObject({ appOpenTimes, firstOpenDate: expect.stringContaining('2026-03-01T08:00:0') });

  // A month later, a first date that was written anew would differ from the one kept.
  jest.setSystemTime(new Date('2026-04-01T08:00:00.000Z'));
  const { firstOpenDate } = helper;
  expect(await startApp()).toMatchObject({ appOpenTimes: appOpenTimes + 1, firstOpenDate });
});

test("leaves the stored count unchanged when the device can't read it", async () => {
  const stored = '{"appOpenTimes":4}';
  await AsyncStorage.setItem(KEY, stored);
  // Rejects one read only, so the check at the end sees the real record.
  jest.mocked(AsyncStorage.getItem).mockRejectedValueOnce(new Error('busy'));
  await startApp();
  expect(await AsyncStorage.getItem(KEY)).toBe(stored);
});
