import { randomBytes } from 'node:crypto';
import type { Member } from './db/records';

/** The user of a token: a member, or a guest of one school. All tokens of one sign-in share one session. */
export type Session = { member: Member; guestNetworkId?: undefined } | { member: null; guestNetworkId: string };

/**
 * A token works for one purpose only. Hub tokens are part of URLs, where others may read them, so they don't open the
 * API.
 */
type Purpose = 'api' | 'hub' | 'renewal';

const TOKEN_LIFETIME = 60 * 60 * 1000;

const tokens = new Map<string, { purpose: Purpose; session: Session; expiresAt: number }>();

function newToken(purpose: Purpose, session: Session, expiresAt: number): string {
  const token = randomBytes(24).toString('base64url');
  tokens.set(token, { purpose, session, expiresAt });
  return token;
}

/** Has the form of the app's `AuthorizationRecord`. */
export const issueTokens = (session: Session) => ({
  accessToken: newToken('api', session, Date.now() + TOKEN_LIFETIME),
  refreshToken: newToken('renewal', session, Number.POSITIVE_INFINITY),
  tokenType: 'bearer',
  expiresIn: TOKEN_LIFETIME / 1000,
});

export function issueHubToken(session: Session) {
  const expiresAt = Date.now() + TOKEN_LIFETIME;
  return { userToken: newToken('hub', session, expiresAt), expiration: String(expiresAt) };
}

export function sessionOf(token: string, purpose: Purpose = 'api'): Session | null {
  const found = tokens.get(token);
  return found?.purpose === purpose && found.expiresAt > Date.now() ? found.session : null;
}

/** A refresh token works once. */
export function refreshTokens(refreshToken: string) {
  const session = sessionOf(refreshToken, 'renewal');
  if (!session) return null;
  tokens.delete(refreshToken);
  return issueTokens(session);
}

function revokeTokens(matches: (session: Session) => boolean): void {
  for (const [token, { session }] of tokens) if (matches(session)) tokens.delete(token);
}

/** Signs out the device that a token belongs to, even if the token itself has expired. */
export function endSession(token: string): void {
  const ended = tokens.get(token)?.session;
  revokeTokens(session => session === ended);
}

/** Signs a member out on all devices, except in the session `except`. */
export const endSessionsOf = (member: Member, except?: Session | null): void =>
  revokeTokens(session => session.member === member && session !== except);
