import { AppConfig } from '../AppConfig';
import { ApiService } from '../api/ApiService';
import { storedSession } from '../session/storedSession';
import { keepLoadingSettings, prefetchStartup } from './splash';

test('requests the start-up settings again until they have loaded', () => {
  jest.useFakeTimers();
  const post = jest.spyOn(ApiService, 'post');
  post.mockImplementationOnce((_path, _input, _onSuccess, onFailure) => onFailure?.({ code: 1, message: 'off' }));
  post.mockImplementation((_path, _input, onSuccess) => onSuccess?.({ siteBase: 'https://site.test' }));
  keepLoadingSettings();
  jest.advanceTimersByTime(60 * 60 * 1000);
  expect(post).toHaveBeenCalledTimes(2);
  expect(AppConfig.SITE_BASE).toBe('https://site.test');
  jest.useRealTimers();
});

test("prefetches the start-up replies with the signed-in member's token", async () => {
  const send = jest.spyOn(ApiService, 'prefetch').mockImplementation(() => {});
  // An older version of the app has stored a guest.
  await storedSession().save({ userId: 'guest', authorization: { accessToken: 'old' } });
  await prefetchStartup();
  expect(send.mock.calls.map(([path, , token]) => [path.split('/').at(-1), token])).toEqual([
    ['loadapp', undefined],
    ['default', undefined],
  ]);
  expect(await storedSession().load()).toEqual({});
  send.mockClear();
  await storedSession().save({ userId: 'm1', authorization: { accessToken: 'own' } });
  await prefetchStartup();
  expect(send.mock.calls.map(([path, , token]) => [path.split('/').at(-1), token])).toEqual([
    ['loadapp', 'own'],
    ['default', 'own'],
    ['memberextrainfo', 'own'],
  ]);
  await storedSession().delete();
});
