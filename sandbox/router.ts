import type { IncomingMessage } from 'node:http';
import { CODES } from '../src/core/AppConstants';
import { ApiError } from './ApiError';
import type { Session } from './authTokens';
import { db } from './db';
import type { Member, Network } from './db/records';

export { ApiError };

/** A reply that is sent as it is, without the `{isDone, data}` around it. */
export class RawReply {
  constructor(
    readonly body: string | Buffer,
    readonly type = 'application/json; charset=utf-8',
    readonly status = 200,
    readonly headers: Record<string, string> = {},
  ) {}
}

export const rawJson = (value: unknown, status = 200) => new RawReply(JSON.stringify(value), undefined, status);
/**
 * A refusal with data for the app. A handler that has already saved something returns this instead of throwing an
 * error: if the app repeats the call, it gets the same reply, and nothing is saved twice.
 */
export const refuse = (code: number, message: string, data: unknown = null) =>
  rawJson({ isDone: false, code, message, data });

/** Lists that are sent as `[]` when they are empty. With `null` here, the app would not add new comments to a post. */
const NEVER_NULL = ['latestCommentList'];

/** Adds the origin to pictures, which are stored as paths. Sends empty lists as `null`, as the platform does. */
export const toJson = (data: unknown, origin: string) =>
  JSON.stringify(data, (key, value) => {
    if (Array.isArray(value) && value.length === 0 && !NEVER_NULL.includes(key)) return null;
    return typeof value === 'string' && value.startsWith('/Images/') ? origin + value : value;
  });

export const webPage = (title: string, body: string) =>
  new RawReply(
    `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">` +
      `<title>${escapeHtml(title)}</title><style>body{font:16px/1.5 system-ui;max-width:40rem;margin:2rem auto;padding:0 1rem}` +
      `input,button{font:inherit;display:block;margin:.5rem 0;padding:.4rem .8rem}textarea{max-width:100%;box-sizing:border-box}</style>` +
      `<h1>${escapeHtml(title)}</h1>${body}</html>`,
    'text/html; charset=utf-8',
  );

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, letter => `&#${letter.charCodeAt(0)};`);

/** Finds the entry for a name from the caller. Only own keys count, because every object inherits "constructor". */
export function getOrThrow<Entry>(
  table: { [name: string]: Entry },
  name: unknown,
  refusal = 'This tab does not exist.',
): Entry {
  if (!Object.hasOwn(table, String(name))) throw new ApiError(1, refusal);
  return table[String(name)]!;
}

/** One call, as its handler sees it. */
export class Context {
  constructor(
    readonly request: IncomingMessage,
    /** The address that the caller used, such as "http://localhost:8090". */
    readonly origin: string,
    /** The values of the path's parameters, such as `:id`, decoded. */
    readonly params: Record<string, string>,
    /** The fields of query and body. The keys are always in camelCase, even if they were sent in snake_case. */
    readonly input: Record<string, any>,
    readonly session: Session | null,
  ) {}

  /** The signed-in member. Null for guests, and for calls without a session. */
  get member(): Member | null {
    return this.session?.member ?? null;
  }

  /** An arrow function, so that handlers can destructure the context. */
  readonly requireMember = (): Member => {
    if (!this.member) throw new ApiError(CODES.TO_BE_AUTHENTICATED, 'Please sign in first.');
    return this.member;
  };

  /**
   * Throws if the caller can't see the school's pages. Guests see them only up to the level that the school has made
   * public.
   */
  requireViewer(networkId: string, level = 0): Network {
    const network = db.networks.get(networkId);
    if (this.member) return network;
    if (!this.session || network.publicViewable < level) {
      throw new ApiError(CODES.TO_BE_AUTHENTICATED, 'Please sign in to see this.');
    }
    return network;
  }

  isStaff(networkId: string): boolean {
    return !!this.member && (this.member.isSuperAdmin || this.member.staffOf.includes(networkId));
  }

  requireStaff(networkId: string): Member {
    const member = this.requireMember();
    if (!this.isStaff(networkId))
      throw new ApiError(CODES.ACCESS_VIOLATION, 'Only the staff of the school may do this.');
    return member;
  }

  requireSuperAdmin(): Member {
    const member = this.requireMember();
    if (!member.isSuperAdmin) throw new ApiError(CODES.ACCESS_VIOLATION, 'Only the site administration may do this.');
    return member;
  }
}

type Handler = (context: Context) => unknown;

export interface Route {
  method: 'GET' | 'POST';
  segments: string[];
  handler: Handler;
  /** Needs no credentials, for example because a browser opens the URL outside the app. */
  isPublic: boolean;
}

const segmentsOf = (path: string) => path.split('/').filter(Boolean);
const route = (method: Route['method'], path: string, handler: Handler, isPublic = false): Route => ({
  method,
  segments: segmentsOf(path),
  handler,
  isPublic,
});

export const get = (path: string, handler: Handler) => route('GET', path, handler);
export const post = (path: string, handler: Handler) => route('POST', path, handler);
export const publicGet = (path: string, handler: Handler) => route('GET', path, handler, true);
export const publicPost = (path: string, handler: Handler) => route('POST', path, handler, true);

const parameterCount = (candidate: Route) => candidate.segments.filter(segment => segment.startsWith(':')).length;

function paramsOf(candidate: Route, segments: string[]): Record<string, string> | null {
  if (candidate.segments.length !== segments.length) return null;
  const params: Record<string, string> = {};
  for (const [index, expected] of candidate.segments.entries()) {
    const actual = segments[index]!;
    if (expected.startsWith(':')) params[expected.slice(1)] = actual;
    else if (expected.toLowerCase() !== actual.toLowerCase()) return null;
  }
  return params;
}

/** Finds the route of a call. Routes with fewer parameters come first. */
export function createRouter(routes: Route[]) {
  const ordered = [...routes].sort((one, other) => parameterCount(one) - parameterCount(other));
  return (method: string, path: string): { route: Route; params: Record<string, string> } | null => {
    const segments = segmentsOf(path).map(decodeURIComponent);
    for (const candidate of ordered) {
      const params = candidate.method === method ? paramsOf(candidate, segments) : null;
      if (params) return { route: candidate, params };
    }
    return null;
  };
}
