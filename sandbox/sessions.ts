import { randomBytes } from 'node:crypto';
import type { Member } from './school/records';

/** Who a token speaks for: a member, or a guest of one school. All tokens of one sign-in share their session. */
export type Session = { member: Member; guestNetworkId?: undefined } | { member: null; guestNetworkId: string };

/** Each token is good for one thing alone; that of the hub travels in addresses. */
type Use = 'api' | 'hub' | 'renewal';

const LIFE = 60 * 60 * 1000;

const tokens = new Map<string, { use: Use; session: Session; expiresAt: number }>();

function newToken(use: Use, session: Session, expiresAt: number): string {
  const token = randomBytes(24).toString('base64url');
  tokens.set(token, { use, session, expiresAt });
  return token;
}

/** The authorisation record that the app keeps. */
export const openSession = (session: Session) => ({
  accessToken: newToken('api', session, Date.now() + LIFE),
  refreshToken: newToken('renewal', session, Number.POSITIVE_INFINITY),
  tokenType: 'bearer',
  expiresIn: LIFE / 1000,
});

export function openHub(session: Session) {
  const expiresAt = Date.now() + LIFE;
  return { userToken: newToken('hub', session, expiresAt), expiration: String(expiresAt) };
}

export function sessionOf(token: string, use: Use = 'api'): Session | null {
  const found = tokens.get(token);
  return found?.use === use && found.expiresAt > Date.now() ? found.session : null;
}

/** A refresh token works once. */
export function renewSession(refreshToken: string) {
  const session = sessionOf(refreshToken, 'renewal');
  if (!session) return null;
  tokens.delete(refreshToken);
  return openSession(session);
}

function endWhere(isMeant: (session: Session) => boolean): void {
  for (const [token, { session }] of tokens) if (isMeant(session)) tokens.delete(token);
}

/** Ends the sign-in that a token belongs to, even if the token itself has run out. */
export function endSession(token: string): void {
  const ended = tokens.get(token)?.session;
  endWhere(session => session === ended);
}

/** Signs a member out everywhere, but for the session that asks for it. */
export const endSessionsOf = (member: Member, kept?: Session | null): void =>
  endWhere(session => session.member === member && session !== kept);
