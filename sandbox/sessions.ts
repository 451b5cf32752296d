import { randomBytes } from 'node:crypto';
import type { Member } from './school/records';

/** Who a token speaks for: a member, or a guest of one school. */
export type Session = { member: Member; guestNetworkId?: undefined } | { member: null; guestNetworkId: string };

const ACCESS_TOKEN_LIFE = 60 * 60 * 1000;

const accessTokens = new Map<string, { session: Session; expiresAt: number }>();
const refreshTokens = new Map<string, Session>();

const newToken = () => randomBytes(24).toString('base64url');

/** The authorisation record that the app keeps. */
export function openSession(session: Session) {
  const accessToken = newToken();
  const refreshToken = newToken();
  accessTokens.set(accessToken, { session, expiresAt: Date.now() + ACCESS_TOKEN_LIFE });
  refreshTokens.set(refreshToken, session);
  return { accessToken, refreshToken, tokenType: 'bearer', expiresIn: ACCESS_TOKEN_LIFE / 1000 };
}

export function sessionOf(accessToken: string): Session | null {
  const entry = accessTokens.get(accessToken);
  if (entry && entry.expiresAt > Date.now()) return entry.session;
  accessTokens.delete(accessToken);
  return null;
}

/** A refresh token works once. */
export function renewSession(refreshToken: string) {
  const session = refreshTokens.get(refreshToken);
  refreshTokens.delete(refreshToken);
  return session ? openSession(session) : null;
}
