import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/**
 * The SHA-256 of a password. The sign-in sends it instead of the password. It comes from a library, because browsers
 * offer their own function only on `https` pages.
 */
export const passwordDigest = (password: string): string => bytesToHex(sha256(utf8ToBytes(password)));
