import AsyncStorage from '@react-native-async-storage/async-storage';
import { CLOCK_OFFSET_STORAGE_KEY } from '../AppValues';
import { StorageEngine } from '../storage/StorageEngine';
import { readClockOffset, serverTime, syncServerTime } from './serverTime';

const MINUTE = 60_000;
const minutesAhead = () => Math.round((serverTime() - Date.now()) / MINUTE);
const receiveReply = (ahead: number) =>
  syncServerTime(new Date(Date.now() + ahead * MINUTE).toUTCString(), Date.now() - 100);

test('uses the stored difference to the server’s clock until a reply shows a new one, which is stored', async () => {
  await AsyncStorage.setItem(CLOCK_OFFSET_STORAGE_KEY, JSON.stringify({ offset: -4 * MINUTE }));
  await readClockOffset();
  expect(minutesAhead()).toBe(-4);
  // The first reply can arrive while the app is still reading the stored difference.
  const reading = readClockOffset();
  receiveReply(7);
  await reading;
  expect(minutesAhead()).toBe(7);
  const { offset } = await StorageEngine(CLOCK_OFFSET_STORAGE_KEY).load();
  expect(Math.round(offset / MINUTE)).toBe(7);
});
