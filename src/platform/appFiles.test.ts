jest.mock('./browserWindows', () => jest.requireActual('./browserWindows.web'));

const SCRIPTS = '/_expo/static/js/web/';
const hash = (letter: string) => letter.repeat(32);
const [start, pages, font, newStart] = [
  `${SCRIPTS}index-${hash('a')}.js`,
  `${SCRIPTS}pages-${hash('b')}.js`,
  `/assets/fonts/Icons.${hash('c')}.ttf`,
  `${SCRIPTS}index-${hash('d')}.js`,
];
const page = (script: string): Reply => ['text/html', `<script src="${script}" defer></script>`];

type Reply = [type: string, text: string, status?: number];
let server: Record<string, Reply>;
let requests: string[];
/** The stored files, in the order in which they were stored. */
let stored: Map<string, Response>;
let isFull: boolean;
const register = jest.fn(async () => {});

const pathOf = (address: string) => new URL(address, 'https://app.test').pathname;
const cache = {
  match: async (address: string) => stored.get(pathOf(address))?.clone(),
  put: async (address: string, reply: Response) => {
    if (isFull) throw new DOMException('No room', 'QuotaExceededError');
    stored.set(pathOf(address), reply);
  },
  keys: async () => [...stored.keys()].map(path => ({ url: `https://app.test${path}` })),
  delete: async (address: string) => stored.delete(pathOf(address)),
};
const define = (name: string, value: object) => Object.defineProperty(globalThis, name, { value, configurable: true });

beforeEach(() => {
  jest.useFakeTimers();
  server = {
    '/': page(start),
    [start]: ['text/javascript', `open("${pages}")`],
    [pages]: ['text/javascript', `load("${font}");icon="./assets/icon.png"`],
    [font]: ['font/ttf', 'letters'],
  };
  requests = [];
  stored = new Map();
  isFull = false;
  register.mockClear();
  define('location', { origin: 'https://app.test' });
  define('navigator', { serviceWorker: { register } });
  define('caches', { open: async () => cache, has: async () => stored.size > 0 });
  globalThis.fetch = (async (address: string) => {
    const path = pathOf(address);
    requests.push(path);
    const [type, text, status] = server[path] ?? server['/']!; // as many hosts reply for a missing file
    const reply = new Response(text, { status, headers: { 'content-type': type } });
    return Object.defineProperty(reply, 'redirected', { value: true });
  }) as any;
});
afterEach(() => jest.useRealTimers());

/** Opens the app in the browser. */
function openApp() {
  let files!: typeof import('./appFiles.web');
  jest.isolateModules(() => {
    files = require('./appFiles.web');
  });
  return files;
}

test('stores each file after the files that it names, and later only the new files of another version', async () => {
  await openApp().updateAppFiles();
  expect(requests).toEqual([]);
  await openApp().storeAppFiles();
  expect([...stored.keys()]).toEqual([font, pages, start, '/']);
  // Browsers refuse to open a stored page that was redirected.
  expect(stored.get('/')!.redirected).toBe(false);
  expect(register).toHaveBeenCalledWith('/serviceWorker.js');

  requests = [];
  await openApp().updateAppFiles();
  expect(requests).toEqual(['/']);
  server = { ...server, '/': page(newStart), [newStart]: ['text/javascript', `open("${font}")`] };
  await openApp().updateAppFiles();
  expect(requests).toEqual(['/', '/', newStart]);
  expect([...stored.keys()]).toEqual([font, '/', newStart]);
});

test.each<[string, Record<string, Reply>]>([
  ['the sign-in page of a network', { '/': ['text/html', 'Welcome to our gym'] }],
  ['an error', { '/': ['text/html', page(start)[1], 503] }],
  ['the start page instead of a missing script', { [pages]: page(start) }],
])('keeps the old version if the server replies with %s, and retries later', async (_case, replies) => {
  stored.set('/', new Response('old'));
  const app = openApp();
  const working = server;
  server = { ...server, ...replies };
  await app.storeAppFiles();
  expect(await stored.get('/')!.clone().text()).toBe('old');
  expect(register).not.toHaveBeenCalled();
  server = working;
  await jest.advanceTimersByTimeAsync(30_000);
  expect([...stored.keys()].sort()).toEqual(['/', start, pages, font].sort());
});

test('requests nothing again if the browser refuses to store the files', async () => {
  isFull = true;
  const app = openApp();
  await app.storeAppFiles();
  const { length } = requests;
  await jest.advanceTimersByTimeAsync(60_000);
  await app.storeAppFiles();
  expect(requests).toHaveLength(length);
});
