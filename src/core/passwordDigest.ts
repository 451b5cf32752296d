/** SHA-256, written out because it must give the same text in Hermes, in a browser without https and in Node. */

const firstPrimes = (count: number) => {
  const primes: number[] = [];
  for (let candidate = 2; primes.length < count; candidate++) {
    if (primes.every(prime => candidate % prime !== 0)) primes.push(candidate);
  }
  return primes;
};
const fractionBits = (value: number) => ((value - Math.floor(value)) * 2 ** 32) | 0;

const PRIMES = firstPrimes(64);
const ROUND_CONSTANTS = PRIMES.map(prime => fractionBits(Math.cbrt(prime)));
const START = PRIMES.slice(0, 8).map(prime => fractionBits(Math.sqrt(prime)));

const rotate = (word: number, bits: number) => (word >>> bits) | (word << (32 - bits));

function utf8(text: string): number[] {
  const escaped = encodeURIComponent(
    text.replace(/[\uD800-\uDBFF](?![\uDC00-\uDFFF])|(?<![\uD800-\uDBFF])[\uDC00-\uDFFF]/g, '\uFFFD'),
  );
  const bytes: number[] = [];
  for (let index = 0; index < escaped.length; index++) {
    if (escaped[index] === '%') {
      bytes.push(Number.parseInt(escaped.slice(index + 1, index + 3), 16));
      index += 2;
    } else bytes.push(escaped.charCodeAt(index));
  }
  return bytes;
}

function padded(bytes: number[]): number[] {
  const bitCount = bytes.length * 8;
  const result = [...bytes, 0x80];
  while (result.length % 64 !== 56) result.push(0);
  const high = Math.floor(bitCount / 2 ** 32);
  for (const word of [high, bitCount])
    result.push((word >>> 24) & 255, (word >>> 16) & 255, (word >>> 8) & 255, word & 255);
  return result;
}

function mixBlock(hash: number[], block: number[]): number[] {
  const words: number[] = [];
  for (let index = 0; index < 64; index++) {
    if (index < 16) {
      const at = index * 4;
      words.push((block[at]! << 24) | (block[at + 1]! << 16) | (block[at + 2]! << 8) | block[at + 3]!);
      continue;
    }
    const early = words[index - 15]!;
    const late = words[index - 2]!;
    const spreadEarly = rotate(early, 7) ^ rotate(early, 18) ^ (early >>> 3);
    const spreadLate = rotate(late, 17) ^ rotate(late, 19) ^ (late >>> 10);
    words.push((words[index - 16]! + spreadEarly + words[index - 7]! + spreadLate) | 0);
  }
  let [a, b, c, d, e, f, g, h] = hash as [number, number, number, number, number, number, number, number];
  for (let index = 0; index < 64; index++) {
    const choice = (e & f) ^ (~e & g);
    const majority = (a & b) ^ (a & c) ^ (b & c);
    const first =
      (h + (rotate(e, 6) ^ rotate(e, 11) ^ rotate(e, 25)) + choice + ROUND_CONSTANTS[index]! + words[index]!) | 0;
    const second = ((rotate(a, 2) ^ rotate(a, 13) ^ rotate(a, 22)) + majority) | 0;
    [h, g, f, e, d, c, b, a] = [g, f, e, (d + first) | 0, c, b, a, (first + second) | 0];
  }
  return [a, b, c, d, e, f, g, h].map((word, index) => (word + hash[index]!) | 0);
}

/** What travels in place of a typed password at sign-in: 64 hexadecimal digits. */
export function passwordDigest(password: string): string {
  const bytes = padded(utf8(password));
  let hash = START;
  for (let at = 0; at < bytes.length; at += 64) hash = mixBlock(hash, bytes.slice(at, at + 64));
  return hash.map(word => (word >>> 0).toString(16).padStart(8, '0')).join('');
}
