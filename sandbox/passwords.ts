import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

export const isGoodPassword = (password: unknown) => /^(?=.*[a-z])(?=.*\d).{8,}$/i.test(String(password ?? ''));

/** What is stored for a password, or rather for the digest of it that the app sends. */
export function hashPassword(digest: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${scryptSync(digest, salt, 32).toString('hex')}`;
}

export function isPassword(digest: string, stored: string | null): boolean {
  const [salt, hash] = (stored ?? '').split(':');
  if (!salt || !hash) return false;
  return timingSafeEqual(scryptSync(digest, Buffer.from(salt, 'hex'), 32), Buffer.from(hash, 'hex'));
}
