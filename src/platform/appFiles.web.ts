import { browserWindows } from './browserWindows';
import { retryUntilDone } from './retryUntilDone';

/** In milliseconds. Without this limit, a request without a reply would stop the other windows, too. */
const LOAD_TIMEOUT = 120_000;
const CACHE = 'app';
const START_PAGE = '/';
/** The names of scripts, fonts and pictures contain a hash, for example "/_expo/static/js/web/index-3ef9….js". */
const FILE_NAMES = /\/(?:_expo|assets)\/[^\s"'`]+[.-][0-9a-f]{32}\.\w+/g;
const addressOf = (name: string) => new URL(name, location.origin).href;

/** The browser doesn't store a file, for example because the device is full or the user has blocked site data. */
class Refusal extends Error {}
const refuse = (): Promise<never> => Promise.reject(new Refusal());

/**
 * Stores the app's files in the browser, and then registers a worker that uses them if the server can't be reached
 * (`public/serviceWorker.js`).
 */
export const storeAppFiles = retryUntilDone(async () => {
  // Browsers have no workers on pages without https, and some have none in private windows.
  if (!('serviceWorker' in navigator)) return;
  try {
    // Otherwise two windows with different versions could delete each other's files.
    await browserWindows.withLock('app files', storeNewestVersion);
    await navigator.serviceWorker.register('/serviceWorker.js');
  } catch (fault) {
    // After a refusal, each retry would download the files again.
    if (!(fault instanceof Refusal)) throw fault;
  }
});

/** If the browser has stored the app's files before, stores those of a newer version, also if it has no game any more. */
export async function updateAppFiles(): Promise<void> {
  const hasFiles = await globalThis.caches?.has(CACHE).catch(() => false);
  if (hasFiles) await storeAppFiles();
}

async function storeNewestVersion(): Promise<void> {
  const cache = await caches.open(CACHE).catch(refuse);
  const page = await load(START_PAGE);
  const text = await page.clone().text();
  const storedPage = await cache.match(START_PAGE);
  if (text === (await storedPage?.text())) return;

  const files = await storeFilesIn(text, cache);
  // Some networks reply with their sign-in page, and some hosts with "Back in 10 minutes".
  if (!files.size) throw new Error('This is not the start page');
  // The start page comes last. So if it is stored, the app is complete.
  await put(cache, START_PAGE, page);
  files.add(addressOf(START_PAGE));
  for (const { url } of await cache.keys()) if (!files.has(url)) await cache.delete(url);
}

/** Stores the files that a text names, each one after the files that it names itself. Returns the addresses of all. */
async function storeFilesIn(text: string, cache: Cache, files = new Set<string>()): Promise<Set<string>> {
  for (const address of (text.match(FILE_NAMES) ?? []).map(addressOf)) {
    if (files.has(address)) continue;
    files.add(address);
    const stored = await cache.match(address);
    const reply = stored ?? (await load(address));
    await storeFilesIn(await reply.clone().text(), cache, files);
    if (!stored) await put(cache, address, reply);
  }
  return files;
}

/** Stores a new response, because browsers refuse to open a stored page that was redirected. */
const put = (cache: Cache, address: string, reply: Response) =>
  cache.put(address, new Response(reply.body, reply)).catch(refuse);

async function load(address: string): Promise<Response> {
  const limit = new AbortController();
  setTimeout(() => limit.abort(), LOAD_TIMEOUT);
  // With its cache, Chromium would let the next start of the app wait until a request for the start page has ended.
  const cache = address === START_PAGE ? 'no-store' : 'default';
  const reply = await fetch(address, { signal: limit.signal, cache });
  // For a missing file, many hosts send the start page.
  const isPage = /html/.test(reply.headers.get('content-type') ?? '');
  if (!reply.ok || isPage !== (address === START_PAGE)) throw new Error(`The server does not send ${address}`);
  return reply;
}
