import { getRandomBytes } from 'expo-crypto';

/** A random UUID (version 4) without hyphens. Browsers have `crypto.randomUUID` only on pages with https. */
export function randomId(): string {
  const bytes = getRandomBytes(16);
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  return [...bytes].map(byte => byte.toString(16).padStart(2, '0')).join('');
}
