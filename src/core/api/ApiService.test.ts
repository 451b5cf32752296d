import { Platform } from 'react-native';
import { t } from '@/i18n';
import { AppConfig, updateAppConfig } from '../AppConfig';
import { USER_GUEST } from '../AppConstants';
import { SessionActions } from '../session/actions';
import { LoginActionTypes, SessionActionTypes } from '../session/actionTypes';
import { storedSession } from '../session/storedSession';
import { StoreManager } from '../store/StoreManager';
import { defineSlice, emptySlice, operation, query } from '../store/slice';
import { ApiService } from './ApiService';
import { serverTime } from './serverTime';

interface Request {
  url: string;
  /**
   * The body as it was handed to `fetch`: JSON text for posts, form-encoded text for token
   * requests, and the `FormData` object itself for uploads.
   */
  data?: any;
  headers: Record<string, string>;
}
type Reply = [status: number, data?: unknown, headers?: Record<string, string>];

/** Replies to the app's requests, instead of the network. */
const sent: Request[] = [];
/**
 * Looked up anew at each request, so a test can replace it between two calls to change how the
 * network behaves.
 */
let server: (request: Request) => Reply | Promise<Reply>;
// Offers only `ok`, `status`, `text` and `headers`. It ignores the abort signal, so the tests
// about slow or lost replies mock `fetch` once more.
globalThis.fetch = (async (url: string, { headers, body }: any) => {
  const request = { url, headers, data: body };
  sent.push(request);
  // The request is recorded before this, so `sent.length` inside `server` already counts it.
  // Thanks to `await`, a test can hold a reply back with a promise, and an error thrown by
  // `server` makes `fetch` reject, as without a connection.
  const [status, data = '', answerHeaders] = await server(request);
  // A text is sent as it is, which allows web pages as replies. Everything else becomes JSON.
  const text = async () => (typeof data === 'string' ? data : JSON.stringify(data));
  return { ok: status < 300, status, text, headers: new Headers(answerHeaders) };
}) as any;

const store = StoreManager.getStore();
const session = () => store.getState().session;
/**
 * The refresh token contains "+", "/" and "=" on purpose: these would be garbled in a form body if
 * they weren't encoded.
 */
const signIn = (token: string, userId = 'm1') =>
  store.dispatch({
    type: LoginActionTypes.LOGIN_SUCCESS,
    data: { userId, authorization: { accessToken: token, refreshToken: 'r+1/=' } },
  });
/**
 * Resolves on failure, too, so that a test can compare either outcome. The callback that was
 * called decides whether `data` or `error` is set.
 */
const post = (path: string, parameters = {}) =>
  new Promise<{ data?: any; error?: any }>(resolve => {
    ApiService.post(
      path,
      parameters,
      data => resolve({ data }),
      error => resolve({ error }),
    );
  });
const isRefresh = ({ url }: Request) => url.includes('Token.ashx');

beforeEach(() => {
  store.dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS });
  // Empties the array in place, because the fake `fetch` holds on to this same array.
  sent.length = 0;
});

test.each([
  ['/v2/members/create', { first_name: 'Ann' }],
  ['/v3/members/activate', { firstName: 'Ann' }],
  ['/members/find?from=V5', { firstName: 'Ann' }],
])('sends the keys to %s in camelCase or snake_case, as the path requires', async (path, expected) => {
  // The reply is in snake_case for all three paths, and `memberId` is expected each time: the keys
  // of replies are converted whatever the path.
  server = () => [200, { is_done: true, data: { member_id: 7 } }];
  expect(await post(path, { firstName: 'Ann' })).toEqual({ data: { memberId: 7 } });
  const body = JSON.parse(sent[0]!.data);
  expect(body).toMatchObject(expected);
  expect(body.client_type ?? body.clientType).toBe(1);
});

test('uses a prefetched reply once, for the same call with the same token', async () => {
  // The data is the number of the request, so it shows which request a reply came from. The
  // prefetch is request 1 and the call for entity 8 is request 2. The first call for entity 7 gets
  // 1, the prefetched reply, and the next one has to send request 3.
  server = () => [200, { isDone: true, data: sent.length }];
  ApiService.prefetch('/v3/default', { entityId: '7' });
  expect(await post('/v3/default', { entityId: '8' })).toEqual({ data: 2 });
  expect(await post('/v3/default', { entityId: '7' })).toEqual({ data: 1 });
  expect(await post('/v3/default', { entityId: '7' })).toEqual({ data: 3 });

  // Request 4 is prefetched with the token `own`. While nobody is signed in, the same call doesn't
  // match it and sends request 5. After the sign-in with that token, the call gets reply 4.
  ApiService.prefetch('/v3/default', {}, 'own');
  expect(await post('/v3/default')).toEqual({ data: 5 });
  signIn('own');
  expect(await post('/v3/default')).toEqual({ data: 4 });
});

test('drops prefetched replies after a change, but not after a load', async () => {
  server = () => [200, { isDone: true, data: sent.length }];
  // Finishes the slice's work at once without a request, so only prefetches and posts are counted
  // in `sent`.
  const end = (done: (data: null) => void, _fail: unknown) => done(null);
  const { actions } = defineSlice('page', emptySlice(), { load: query(end), save: operation(end) });
  ApiService.prefetch('/v3/default', {});
  store.dispatch(actions.loadAsync());
  expect(await post('/v3/default')).toEqual({ data: 1 });
  ApiService.prefetch('/v3/default', {});
  // An `operation` counts as a change. The second prefetch was request 2, and the expected 3 shows
  // that its reply was dropped. The `query` above left reply 1 usable.
  store.dispatch(actions.saveAsync());
  expect(await post('/v3/default')).toEqual({ data: 3 });
});

test('requests again after a failed prefetch', async () => {
  server = () => [500];
  ApiService.prefetch('/v3/default', {});
  // Gives the failed reply time to arrive before the server recovers and the same call is made.
  await new Promise(resolve => setTimeout(resolve, 20));
  server = () => [200, { isDone: true, data: 'ok' }];
  expect(await post('/v3/default')).toEqual({ data: 'ok' });
});

test.each([
  [
    'an envelope without a message',
    [200, { isDone: false }],
    { isDone: false, code: 1, message: 'Sorry, that did not work. Please try again later.' },
  ],
  [
    'a refused call with an envelope',
    [400, { isDone: false, code: 189, message: 'Choose' }],
    { code: 189, message: 'Choose' },
  ],
  [
    'a refusal whose message is not a text',
    [200, { isDone: false, code: 189, message: { field: 'email' } }],
    { code: 189, message: 'Sorry, that did not work. Please try again later.' },
  ],
  [
    'a refusal with an empty message',
    [200, { isDone: false, code: 402, message: '' }],
    { isDone: false, code: 402, message: '' },
  ],
  ['a failure without a body', [500], { code: 1, message: t('components.frame.serverError') }],
  ["another server's error page", [503, '<html>Back soon</html>'], { message: t('components.frame.serverError') }],
  [
    'a gateway timeout',
    [504, '<html>Gateway timeout</html>'],
    { code: 1, message: t('components.frame.serverError'), isUnreachable: true },
  ],
  ["the server's own refusal with a gateway's status", [502, { code: 189, message: 'Choose' }], { code: 189 }],
  [
    "a gym network's page instead of the reply",
    [200, '\n<html>Welcome to our gym</html>'],
    { code: 1, message: t('components.frame.noConnection'), isUnreachable: true },
  ],
] as [string, Reply, object][])('returns an error record for %s', async (_name, reply, error) => {
  server = () => reply;
  // Compares only the fields named in the table. A missing message or one that isn't a text is
  // replaced by a general one, while an empty message stays empty. A body with a code counts more
  // than a gateway's status, and a web page with status 200 is treated as no connection.
  expect((await post('/v3/x')).error).toMatchObject(error);
});

test('keeps the address of the API when the start-up settings name another one', async () => {
  const { APP_SERVICE_BASE } = AppConfig;
  updateAppConfig({ APP_SERVICE_BASE: 'http://inside.test' });
  signIn('old');
  // Only the first request is refused. The second one fetches the token, and the third repeats the
  // call, so all three kinds of request are checked for their address.
  server = request => (isRefresh(request) ? [200, { access_token: 'new' }] : [sent.length > 1 ? 200 : 403]);
  await post('/v3/a');
  expect(sent.map(({ url }) => url)).toEqual(
    ['/v3/a', '/OAuth/Token.ashx', '/v3/a'].map(path => APP_SERVICE_BASE + path),
  );
  // The settings are shared with the following tests, so the former address is put back.
  updateAppConfig({ APP_SERVICE_BASE });
});

test('sends refused calls again after a single token refresh', async () => {
  signIn('old');
  server = request => {
    if (isRefresh(request)) return [200, { access_token: 'new' }];
    return request.headers.Authorization === 'Bearer new' ? [200, { isDone: true, data: 'ok' }] : [403];
  };
  // All four calls start with the old token and are refused. They must share one refresh: a
  // separate one for each would show up as four token requests.
  const replies = await Promise.all([post('/v3/a'), post('/v3/b'), post('/v3/c'), post('/v3/d')]);
  expect(replies.map(({ data }) => data)).toEqual(['ok', 'ok', 'ok', 'ok']);
  const refreshes = sent.filter(isRefresh);
  expect(refreshes).toHaveLength(1);
  expect(refreshes[0]!.data).toContain('refresh_token=r%2B1%2F%3D');
  // The token reply contained no refresh token, so the old one must be kept for the next refresh.
  expect(session().authorization).toEqual({ accessToken: 'new', refreshToken: 'r+1/=' });
});

// The number is how many token requests are expected. If each new token is refused as well, the
// app gives up after three. If the refresh itself brings no token, one is enough.
test.each([
  ['a refusal that new tokens do not change', [200, { access_token: 'again' }], 3],
  ['a token reply without a token', [200, {}], 1],
  ['a refused refresh', [400], 1],
  ['a refresh that is refused with a web page', [401, '<html>Unauthorized</html>'], 1],
] as [string, Reply, number][])('signs out and returns the error after %s', async (_name, tokenReply, refreshes) => {
  signIn('old');
  let tokens = 0;
  server = request => {
    if (!isRefresh(request)) return [403, { message: 'No' }];
    const [status, data] = tokenReply;
    // Numbers the tokens, so that each refresh yields a different one and the call is refused in
    // spite of a token that is really new.
    return [status, (data as any)?.access_token ? { access_token: `again${++tokens}` } : data];
  };
  // The caller gets the error of its own call, not that of the token request.
  expect((await post('/v3/a')).error).toMatchObject({ code: 1, message: 'No' });
  expect(sent.filter(isRefresh)).toHaveLength(refreshes);
  expect(session()).toMatchObject({ userId: undefined, hasExpired: true });
});

// In these cases the API itself hasn't refused the refresh token, so the session must survive.
// Without an `answer`, `server` throws as `fetch` does when there is no connection.
test.each([
  ['reaches no server', undefined],
  ["gets the page of a school's filter", [403, '<html>Blocked</html>']],
  ['gets a maintenance page', [503, '<html>Back soon</html>']],
  ['fails in an outage', [502, { message: 'Bad gateway' }]],
] as [string, Reply | undefined][])('keeps the user signed in when a token refresh %s', async (_how, answer) => {
  signIn('old');
  let isReachable = false;
  server = request => {
    if (request.headers.Authorization === 'Bearer new') return [200, { isDone: true, data: 'ok' }];
    if (!isRefresh(request)) return [403];
    if (!isReachable && answer) return answer;
    if (!isReachable) throw new TypeError('Failed to fetch');
    return [200, { access_token: 'new' }];
  };
  // Goes beyond the three refreshes after which a refused call signs out, to show that failures in
  // an outage don't add up to a sign-out.
  for (let time = 0; time < 4; time++) {
    expect((await post('/v3/a')).error).toMatchObject({
      code: 1,
      message: t('components.frame.noConnection'),
      isUnreachable: true,
    });
  }
  isReachable = true;
  expect(await post('/v3/a')).toEqual({ data: 'ok' });
});

test("ends a guest's session only once when a token refresh fails in an outage", async () => {
  const authorization = { accessToken: 'old', refreshToken: 'r' };
  store.dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data: { userId: USER_GUEST, authorization } });
  // The same outage that leaves a member signed in ends the session of a guest.
  server = request => (isRefresh(request) ? [503, {}] : [403, { message: 'No' }]);
  const { number } = session();
  expect((await post('/v3/members/login')).error).toMatchObject({ message: 'No' });
  expect(session()).toMatchObject({ userId: undefined, number: number + 1, hasExpired: false });
  expect((await post('/v3/members/login')).error).toMatchObject({ message: 'No' });
  // The first call has already ended the session. A second increase of `number` would mean that
  // the session was ended again.
  expect(session().number).toBe(number + 1);
});

test('keeps the user signed in when a firewall blocks a single call', async () => {
  signIn('old');
  let tokens = 0;
  server = request => {
    if (isRefresh(request)) return [200, { access_token: `new ${++tokens}` }];
    return request.url.includes('blocked') ? [403, '<html>Blocked</html>'] : [200, { isDone: true, data: 'ok' }];
  };
  for (let time = 0; time < 2; time++) {
    expect((await post('/v3/blocked')).error).toMatchObject({ code: 1, message: t('components.frame.refused') });
  }
  // Three refreshes for each of the two calls. A 403 with a web page doesn't end the session after
  // that, unlike a 403 with the API's JSON.
  expect(tokens).toBe(6);
  expect(session().userId).toBe('m1');
});

test('refreshes an expired token for an upload', async () => {
  signIn('old');
  server = request => {
    if (isRefresh(request)) return [200, { access_token: 'new' }];
    // The upload's reply has its keys in PascalCase, and must be understood all the same.
    return request.headers.Authorization === 'Bearer new' ? [200, { IsDone: true, Data: ['/a.png'] }] : [403];
  };
  const form = new FormData();
  const { data } = await new Promise<any>((resolve, reject) => {
    ApiService.postFileToMessageCenter(form, 0, 0, resolve, reject);
  });
  expect(data).toEqual(['/a.png']);
  // The last request is the repeated upload. It must carry the same form, not a copy or a
  // converted body.
  expect(sent.at(-1)!.data).toBe(form);
});

test('refreshes the token again after a refused upload', async () => {
  signIn('old');
  let tokens = 0;
  server = request => {
    if (isRefresh(request)) return [200, { access_token: `new${++tokens}` }];
    // Uploads are refused with any token, and other calls until a fourth token has been issued. So
    // the post below succeeds only if the refused upload hasn't stopped further refreshes.
    return request.url.includes('Upload') || tokens < 4 ? [403] : [200, { isDone: true, data: 'ok' }];
  };
  await new Promise<void>((resolve, reject) => {
    // `reject` is passed as the success callback: the test fails if the upload succeeds.
    ApiService.postFileToMessageCenter(new FormData(), 0, 0, reject, () => resolve());
  });
  expect(await post('/v3/a')).toEqual({ data: 'ok' });
});

test.each([
  ['before', false],
  ['while', true],
])(
  'uses the token that another browser window has stored %s this one refreshes its own',
  async (_when, isAfterRequest) => {
    const platform = jest.replaceProperty(Platform, 'OS', 'web');
    signIn('old');
    // Stands for the other window: it saves newer tokens of the same member, without touching this
    // window's store.
    const storeTokens = () =>
      storedSession().save({ userId: 'm1', authorization: { accessToken: 'theirs', refreshToken: 'r2' } });
    if (!isAfterRequest) await storeTokens();
    server = async request => {
      if (!isRefresh(request)) return request.headers.Authorization === 'Bearer theirs' ? [200, 'ok'] : [403];
      // The other window stores its tokens while the refresh is under way, and then the refresh is
      // refused. The app must take over the stored tokens instead of signing out.
      await storeTokens();
      return [400];
    };
    expect(await post('/v3/a')).toEqual({ data: 'ok' });
    // If the tokens were stored beforehand, they are used without any token request.
    expect(sent.some(isRefresh)).toBe(isAfterRequest);
    expect(session().authorization?.refreshToken).toBe('r2');
    await storedSession().delete();
    platform.restore();
  },
);

test('drops the replies and tokens of a member when another one has signed in', async () => {
  signIn('old');
  let answerToken = (_reply: Reply) => {};
  server = request =>
    isRefresh(request)
      ? new Promise(resolve => {
          answerToken = resolve;
        })
      : [403];
  const callback = jest.fn();
  ApiService.get('/v3/mine', {}, callback, callback);
  // Lets the call be refused and the token request start, so that `answerToken` is set before the
  // other member signs in.
  await new Promise(setImmediate);
  signIn('theirs', 'm2');
  answerToken([200, { access_token: 'late' }]);
  await new Promise(setImmediate);
  expect(session().authorization?.accessToken).toBe('theirs');
  expect(callback).not.toHaveBeenCalled();
  // The refused call and the token request. The call isn't repeated, since it would run in the
  // name of the other member.
  expect(sent).toHaveLength(2);
});

test('continues a slow token refresh after its callers have stopped waiting', async () => {
  signIn('old');
  jest.useFakeTimers();
  const network = jest.spyOn(globalThis, 'fetch').mockImplementation(
    (_url, call) =>
      new Promise((resolve, reject) => {
        // Aborting the request would make the refresh fail, so the new token at the end proves
        // that it was left running.
        call!.signal!.addEventListener('abort', reject);
        setTimeout(() => resolve(new Response('{"access_token":"new"}')), 20_000);
      }),
  );
  const firstRefresh = ApiService.tryRefreshToken();
  await jest.advanceTimersByTimeAsync(6000);
  expect(await firstRefresh).toBe(false);
  const secondRefresh = ApiService.tryRefreshToken();
  await jest.advanceTimersByTimeAsync(6000);
  expect(await secondRefresh).toBe(false);
  // The refresh takes 20 seconds, and 6 + 6 + 8 have now passed. Both callers got `false` long
  // ago, but the token is still stored, and the single `fetch` shows that the second caller joined
  // the first refresh.
  await jest.advanceTimersByTimeAsync(8000);
  expect(session().authorization?.accessToken).toBe('new');
  expect(network).toHaveBeenCalledTimes(1);
  network.mockRestore();
  jest.useRealTimers();
});

test.each([
  ['signs out when the token has expired and can’t be refreshed', 403, undefined],
  ['keeps the user signed in when the sign-out fails in an outage', 503, 'm1'],
])('%s', async (_when, status, userId) => {
  signIn('old');
  // The refresh fails in both cases, so the status of the sign-out call alone decides: 403 ends
  // the session, 503 keeps it.
  server = request => [isRefresh(request) ? 503 : status];
  store.dispatch(SessionActions.logoutAsync() as never);
  await new Promise(resolve => setTimeout(resolve, 20));
  // The user has signed out, so the sign-in page doesn't say that the sign-in has expired.
  expect(session()).toMatchObject({ userId, hasExpired: false });
});

test('keeps the token and the session when a replayed call is refused', async () => {
  signIn('old');
  server = () => [403, { code: 209 }];
  await expect(ApiService.replayAjaxCall('get', '/v3/game', {})).rejects.toMatchObject({
    status: 403,
    data: { code: 209 },
  });
  // Rejected without being sent: `sent` still holds only the request of the `get` before.
  await expect(ApiService.replayAjaxCall('delete', '/v3/game', {})).rejects.toMatchObject({ code: 1 });
  expect(sent).toHaveLength(1);
  // The caller refreshes the token. The user stays signed in even if the server refuses.
  expect(await ApiService.tryRefreshToken()).toBe(false);
  expect(sent.at(-1)!.url).toMatch('/OAuth/Token.ashx');
  expect(session().userId).toBe('m1');

  // A gym's network replies with its own sign-in page. The call has not reached the server.
  server = () => [200, '<html>Welcome</html>'];
  await expect(ApiService.replayAjaxCall('get', '/v3/game', {})).rejects.toMatchObject({ status: null });
});

test('leaves absent fields out of a query, and ends a call that gets no reply', async () => {
  server = () => [200, []];
  await new Promise(resolve => ApiService.get('/v3/games?', { text: 'a&b', ids: [1, 2], none: null }, resolve));
  // The "?" at the end of the path isn't doubled, "&" in a value is encoded, a list repeats its
  // key with "[]", and `none` is left out because it is null.
  expect(sent[0]!.url).toMatch(/games\?text=a%26b&ids%5B%5D=1&ids%5B%5D=2&clientType=1&/);

  jest.useFakeTimers();
  // Settles only when the app aborts the request, so the app's own time limit has to end the call.
  const silence = (_url: any, call?: RequestInit) =>
    new Promise<Response>((_resolve, reject) => call!.signal!.addEventListener('abort', reject));
  const network = jest.spyOn(globalThis, 'fetch').mockImplementation(silence);
  const lost = post('/v3/games');
  jest.advanceTimersByTime(100_000);
  expect((await lost).error.message).toBe(t('components.frame.timeout'));
  jest.useRealTimers();
  network.mockRestore();
});

test('reports an unexpected reply when the callback throws', async () => {
  const report = jest.spyOn(console, 'error').mockImplementation(() => {});
  server = () => [200, { isDone: true, data: null }];
  // Destructuring `null` throws inside the success callback. The error must reach `onFailure`
  // instead of getting lost, or this promise would stay pending.
  const error = await new Promise<any>(onFailure =>
    ApiService.post('/v3/x', {}, ({ viewModel }) => viewModel, onFailure),
  );
  expect(error.message).toBe(t('components.frame.unexpectedReply'));
  expect(report).toHaveBeenCalled();
  report.mockRestore();
});

test('reads the time from replies of the server, but not from other web pages', async () => {
  // Rounds to minutes, because the `Date` header has only whole seconds and the test itself takes
  // time. `|| 0` turns -0 into 0, which `toBe` tells apart.
  const minutesAhead = () => Math.round((serverTime() - Date.now()) / 60_000) || 0;
  const answers = (data: unknown, ahead: number) => () =>
    [200, data, { Date: new Date(Date.now() + ahead * 60_000).toUTCString() }] as Reply;
  server = answers({ isDone: true }, -16);
  await post('/v3/default');
  expect(minutesAhead()).toBe(-16);
  // Had the page's `Date` been used, the clock would now be 9000 minutes behind instead of 16.
  server = answers('<html>Welcome to our gym</html>', -9000);
  await post('/v3/default');
  expect(minutesAhead()).toBe(-16);
  server = answers({ isDone: true }, 0);
  await post('/v3/default');
  expect(minutesAhead()).toBe(0);
});
