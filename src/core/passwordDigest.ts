import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/** What travels in place of a typed password at sign-in: its SHA-256. A browser has none of its own without https. */
export const passwordDigest = (password: string): string => bytesToHex(sha256(utf8ToBytes(password)));
