import AsyncStorage from '@react-native-async-storage/async-storage';
import { ApiService } from '@/core/api/ApiService';
import { SessionValues } from '@/core/session/SessionValues';

jest.mock('@/core/api/ApiService', () => ({ ApiService: { replayAjaxCall: jest.fn(), renewSignIn: jest.fn() } }));
jest.mock('@/core/session/SessionValues', () => ({ SessionValues: { get: jest.fn() } }));
const replay = jest.mocked(ApiService.replayAjaxCall);
const KEY = 'BACKGROUND_TASK_STORAGE_KEY';

const task = (apiUrl: string) => ({ data: { replayData: { apiMethod: 'post', apiUrl, jsonData: { apiUrl } } } });
const stored = async () => JSON.parse((await AsyncStorage.getItem(KEY)) ?? '')['GAME TASK'].queueList;
const sent = () => replay.mock.calls.map(([, path]) => path);

test('calls go out in their order; a failing one holds back the rest, one for a lost game is given up', async () => {
  jest.useFakeTimers();
  const queueList = ['/a', '/b', '/c', '/d'].map(task);
  await AsyncStorage.setItem(KEY, JSON.stringify({ 'GAME TASK': { isProcessing: true, queueList } }));
  const { BackgroundTaskService } = require('./BackgroundTaskService');

  // Stopped before the stored calls have been read: they are still there.
  BackgroundTaskService.stopProcessing();
  await jest.advanceTimersByTimeAsync(0);
  expect(await stored()).toHaveLength(4);

  BackgroundTaskService.startProcessing();
  await jest.advanceTimersByTimeAsync(5000);
  expect(sent()).toEqual([]);

  jest.mocked(SessionValues.get).mockReturnValue({ accessToken: 't' } as any);
  replay
    .mockRejectedValueOnce({ code: 209 })
    .mockRejectedValueOnce({ ok: false, data: { code: 209 } })
    .mockRejectedValueOnce({ ok: false, problem: 'NETWORK_ERROR' })
    .mockRejectedValueOnce({ ok: false, status: 403 });
  await jest.advanceTimersByTimeAsync(5000);
  expect(sent()).toEqual(['/a', '/b', '/c']);
  expect(await stored()).toMatchObject([{ retryCount: 1, error: { problem: 'NETWORK_ERROR' } }, {}]);

  // The sign-in has expired: the call is sent again with a new one.
  await jest.advanceTimersByTimeAsync(5000);
  expect(ApiService.renewSignIn).toHaveBeenCalledTimes(1);

  await jest.advanceTimersByTimeAsync(5000);
  expect(sent()).toEqual(['/a', '/b', '/c', '/c', '/c', '/d']);
  expect(await stored()).toEqual([]);
  BackgroundTaskService.stopProcessing();
  jest.useRealTimers();
});
