import { syncServerTime } from './serverTime';

export interface Reply {
  ok: boolean;
  /** None when no server answered. */
  status: number | null;
  problem: 'CLIENT_ERROR' | 'SERVER_ERROR' | 'GATEWAY_ERROR' | 'TIMEOUT_ERROR' | 'NETWORK_ERROR' | null;
  data: any;
}

export interface Request {
  method: 'get' | 'post';
  url: string;
  headers: Record<string, string>;
  /** Fields for the query or the JSON body; a text or a form is sent as it is. */
  body: Record<string, unknown> | string | FormData;
  /** In milliseconds. */
  timeout: number;
}

/** Servers between the app and the API answer with pages of their own, such as the sign-in of a gym's network. */
export const isWebPage = (data: unknown) => typeof data === 'string' && data.trimStart().startsWith('<');

/** A server between has waited in vain for the API, which may have carried out the call all the same. */
const GATEWAY_GIVES_UP = [502, 504, 524];

function problemOf(status: number): Reply['problem'] {
  if (GATEWAY_GIVES_UP.includes(status)) return 'GATEWAY_ERROR';
  return status < 500 ? 'CLIENT_ERROR' : 'SERVER_ERROR';
}

/** When each running request times out. */
const running = new Map<AbortController, number>();

/**
 * Whether a request is running. A request past its timeout doesn't count, because no timeout fires while the phone
 * sleeps: on a dead connection, one request or another would always seem to be running when the user comes back.
 */
export const isRequesting = () => [...running.values()].some(timesOutAt => timesOutAt > Date.now());

/** Sends one request. It never rejects: what went wrong is the reply's `problem`. */
export async function sendRequest({ method, url, headers, body, timeout }: Request): Promise<Reply> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), timeout);
  const requestedAt = Date.now();
  running.set(abort, requestedAt + timeout);
  try {
    const call = { method: method.toUpperCase(), headers, signal: abort.signal };
    const reply =
      method === 'get'
        ? await fetch(withQuery(url, body as Record<string, unknown>), call)
        : await fetch(url, { ...call, body: isWhole(body) ? body : JSON.stringify(body) });
    const { ok, status } = reply;
    const problem = ok ? null : problemOf(status);
    const text = await reply.text();
    if (ok && isWebPage(text)) throw new Error('The server has not heard of it.');
    const data = parse(text);
    // A plain text may come from somebody else too, with a clock of their own.
    if (ok && typeof data !== 'string') syncServerTime(reply.headers.get('Date'), requestedAt);
    return { ok, status, problem, data };
  } catch {
    return { ok: false, status: null, problem: abort.signal.aborted ? 'TIMEOUT_ERROR' : 'NETWORK_ERROR', data: null };
  } finally {
    clearTimeout(timer);
    running.delete(abort);
  }
}

const isWhole = (body: Request['body']): body is string | FormData =>
  typeof body === 'string' || body instanceof FormData;

/** Absent fields stay away; a list repeats its name. */
function withQuery(address: string, fields: Record<string, unknown>): string {
  const query = Object.entries(fields)
    .flatMap(([name, value]) =>
      Array.isArray(value) ? value.map(one => [`${name}[]`, one] as const) : [[name, value] as const],
    )
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');
  if (/[?&]$/.test(address)) return address + query;
  return `${address}${address.includes('?') ? '&' : '?'}${query}`;
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
