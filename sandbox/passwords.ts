import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

export const isGoodPassword = (password: unknown) => /^(?=.*[a-z])(?=.*\d).{8,}$/i.test(String(password ?? ''));

/** Hashes a password for storage. `digest` is what the app sends instead of the password itself. */
export function hashPassword(digest: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${scryptSync(digest, salt, 32).toString('hex')}`;
}

export function isPassword(digest: string, stored: string | null): boolean {
  const [salt, hash] = (stored ?? '').split(':');
  if (!salt || !hash) return false;
  return timingSafeEqual(scryptSync(digest, Buffer.from(salt, 'hex'), 32), Buffer.from(hash, 'hex'));
}
