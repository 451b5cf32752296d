/** For each value of Code 128, the widths of its bars and gaps in turn. The last symbol ends a barcode. */
const SYMBOLS =
  '212222 222122 222221 121223 121322 131222 122213 122312 132212 221213 221312 231212 112232 122132 122231 113222 123122 123221 223211 221132 221231 213212 223112 312131 311222 321122 321221 312212 322112 322211 212123 212321 232121 111323 131123 131321 112313 132113 132311 211313 231113 231311 112133 112331 132131 113123 113321 133121 313121 211331 231131 213113 213311 213131 311123 311321 331121 312113 312311 332111 314111 221411 431111 111224 111422 121124 121421 141122 141221 112214 112412 122114 122411 142112 142211 241211 221114 413111 241112 134111 111242 121142 121241 114212 124112 124211 411212 421112 421211 212141 214121 412121 111143 111341 131141 114113 114311 411113 411311 113141 114131 311141 411131 211412 211214 211232 2331112'.split(
    ' ',
  );
const END = 106;

/**
 * The character sets: A has control characters, B letters, C pairs of digits. For each, the value that begins a barcode
 * with it, and the value that switches to it.
 */
const SETS = { A: [103, 101], B: [104, 100], C: [105, 99] } as const;

/** The widths of a text's bars and gaps, beginning with a bar. It is empty if Code 128 can't represent the text. */
export function code128(text: string): number[] {
  if (!text || [...text].some(letter => letter.charCodeAt(0) > 127)) return [];
  const values: number[] = [];
  let set: keyof typeof SETS | undefined;
  const switchTo = (next: keyof typeof SETS) => {
    if (next !== set) values.push(SETS[next][set ? 1 : 0]);
    set = next;
  };
  for (let at = 0; at < text.length; ) {
    const digits = /^\d*/.exec(text.slice(at))![0].length;
    const isPair = set === 'C' ? digits >= 2 : digits >= 4 && digits % 2 === 0;
    const code = text.charCodeAt(at);
    switchTo(isPair ? 'C' : code < 32 ? 'A' : 'B');
    if (isPair) values.push(Number(text.slice(at, at + 2)));
    else values.push(code < 32 ? code + 64 : code - 32);
    at += isPair ? 2 : 1;
  }
  const check = values.reduce((sum, value, place) => sum + value * Math.max(place, 1), 0) % 103;
  return [...values, check, END].flatMap(value => [...SYMBOLS[value]!].map(Number));
}
