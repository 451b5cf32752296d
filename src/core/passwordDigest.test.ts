import { createHash } from 'node:crypto';
import { passwordDigest } from './passwordDigest';

it('returns the SHA-256 of the UTF-8 text for all lengths and characters', () => {
  const texts = ['', 'sandbox', 'Größe 50€ 🏀', ...[55, 56, 63, 64, 65, 1000].map(length => 'x'.repeat(length))];
  for (const text of texts) expect(passwordDigest(text)).toBe(createHash('sha256').update(text, 'utf8').digest('hex'));
});
