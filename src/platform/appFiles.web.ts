import { browserTabs } from './browserTabs';

/** In milliseconds. */
const RETRY_DELAY = 30_000;
const START_PAGE = '/';
/** The names of scripts, fonts and pictures contain a hash, for example "/_expo/static/js/web/index-3ef9….js". */
const FILE_NAMES = /\/(?:_expo|assets)\/[^\s"'`]+[.-][0-9a-f]{32}\.\w+/g;

let hasStarted = false;
let isRefused = false;
let retry: ReturnType<typeof setTimeout>;

/**
 * Stores the app's files in the browser, and then registers a worker that uses them if the server can't be reached
 * (`public/serviceWorker.js`). If a request fails, this is repeated after a while. A further call repeats it at once.
 */
export async function storeAppFiles(): Promise<void> {
  // Browsers have no workers on pages without https, and some have none in private windows.
  if (hasStarted || !('serviceWorker' in navigator)) return;
  hasStarted = true;
  clearTimeout(retry);
  try {
    // Otherwise two windows with different versions could delete each other's files.
    await browserTabs.withLock('app files', storeNewestVersion);
    await navigator.serviceWorker.register('/serviceWorker.js');
  } catch {
    // On a full device, each retry would download the files again.
    if (isRefused) return;
    hasStarted = false;
    retry = setTimeout(storeAppFiles, RETRY_DELAY);
  }
}

/** If the browser has the worker, stores the files of a newer version, also if no game is stored any more. */
export async function updateAppFiles(): Promise<void> {
  const worker = await navigator.serviceWorker?.getRegistration().catch(() => undefined);
  if (worker) await storeAppFiles();
}

async function storeNewestVersion(): Promise<void> {
  const cache = await caches.open('app').catch(refuse);
  const [page, storedPage] = await Promise.all([load(START_PAGE), cache.match(START_PAGE)]);
  if ((await page.clone().text()) === (await storedPage?.text())) return;

  const addresses = new Set<string>();
  /** Stores a file after the files that it names. So if the start page is stored, the app is complete. */
  const store = async (name: string, loaded?: Response): Promise<void> => {
    const { href } = new URL(name, location.origin);
    if (addresses.has(href)) return;
    addresses.add(href);
    const stored = loaded ? undefined : await cache.match(href);
    const reply = loaded ?? stored ?? (await load(href));
    const body = await reply.blob();
    const names = (await body.text()).match(FILE_NAMES) ?? [];
    // Some networks reply with their sign-in page, and some hosts with "Back in 10 minutes".
    if (loaded && !names.length) throw new Error('This is not the start page');
    for (const next of names) await store(next);
    // Browsers refuse to open a stored page that was redirected. A new response isn't.
    if (!stored) await cache.put(href, new Response(body, reply)).catch(refuse);
  };
  await store(START_PAGE, page);
  for (const { url } of await cache.keys()) if (!addresses.has(url)) await cache.delete(url);
}

async function load(address: string): Promise<Response> {
  const reply = await fetch(address);
  // For a missing file, many hosts send the start page.
  const isPage = /html/.test(reply.headers.get('content-type') ?? '');
  if (!reply.ok || isPage !== (address === START_PAGE)) throw new Error(`The server does not send ${address}`);
  return reply;
}

function refuse(fault: unknown): never {
  isRefused = true;
  throw fault;
}
