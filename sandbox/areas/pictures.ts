import { type Color, drawPng } from '../png';
import { publicGet, RawReply } from '../router';

/** Logos, photos and banners of the demo school, drawn when somebody asks for them. Phones show no SVG, hence PNG. */

type Letter = [width: number, strokes: string];
type Stroke = [x1: number, y1: number, x2: number, y2: number, x3?: number, y3?: number];

/**
 * Each letter is drawn on a grid and is 8 high. The stroke "0830" is a straight line from x = 0, y = 8 to x = 3, y = 0.
 * "300004" is a curve from x = 3, y = 0 to x = 0, y = 4, which rounds off the corner at x = 0, y = 0.
 */
const LETTERS: Record<string, Letter> = {
  A: [6, '0830 3068 2545'],
  B: [5, '0008 0020 204042 424424 0424 0434 345456 565838 0838'],
  C: [6, '305062 300004 040838 385866'],
  D: [6, '0008 0020 206064 646828 0828'],
  E: [5, '0008 0050 0444 0858'],
  F: [5, '0008 0050 0444'],
  G: [6, '305062 300004 040838 386864 6444'],
  H: [6, '0008 6068 0464'],
  I: [0, '0008'],
  J: [4, '4045 454828 280806'],
  K: [5, '0008 5005 2358'],
  L: [4, '0008 0848'],
  M: [8, '0008 0046 4680 8088'],
  N: [6, '0008 0068 6068'],
  O: [6, '300004 040838 386864 646030'],
  P: [5, '0008 0030 305052 525434 0434'],
  Q: [6, '300004 040838 386864 646030 4668'],
  R: [5, '0008 0030 305052 525434 0434 2458'],
  S: [6, '305062 300002 020434 346466 666838 381806'],
  T: [6, '0060 3038'],
  U: [6, '0005 050838 386865 6560'],
  V: [6, '0038 3860'],
  W: [8, '0028 2840 4068 6880'],
  X: [6, '0068 6008'],
  Y: [6, '0034 6034 3438'],
  Z: [6, '0060 6008 0868'],
};
const SPACE: Letter = [1, ''];
const GAP = 3;
const WHITE: Color = [255, 255, 255];

const png = (body: Buffer) => new RawReply(body, 'image/png', 200, { 'cache-control': 'public, max-age=86400' });

const parseColor = (text = ''): Color => {
  const value = Number.parseInt(text, 16) || 0;
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255];
};
const darker = (color: Color, share: number) => color.map(part => Math.round(part * share)) as Color;

/** White words in the middle of a colored picture. One step on the letters' grid is `unit` pixels long. */
function drawWords(words: string, width: number, height: number, unit: number, color: Color): Buffer {
  /** From 0 to 1 for each pixel. Pixels at the edge of a letter are partly white, otherwise it would look jagged. */
  const whiteness = new Float32Array(width * height);
  const radius = unit * 0.7;

  function drawDot(centerX: number, centerY: number) {
    const [right, bottom] = [Math.min(width - 1, centerX + radius + 1), Math.min(height - 1, centerY + radius + 1)];
    for (let y = Math.max(0, Math.floor(centerY - radius)); y <= bottom; y++) {
      for (let x = Math.max(0, Math.floor(centerX - radius)); x <= right; x++) {
        const distance = Math.sqrt((x - centerX) ** 2 + (y - centerY) ** 2);
        const at = y * width + x;
        whiteness[at] = Math.max(whiteness[at]!, Math.min(1, radius + 0.5 - distance));
      }
    }
  }

  const letters = Array.from(words, letter => LETTERS[letter] ?? SPACE);
  const length = letters.reduce((sum, [letterWidth]) => sum + letterWidth + GAP, -GAP);
  const top = (height - 1 - 8 * unit) / 2;
  let left = (width - 1 - length * unit) / 2;
  for (const [letterWidth, strokes] of letters) {
    for (const stroke of strokes.match(/\d+/g) ?? []) {
      const [x1, y1, x2, y2, x3 = x2, y3 = y2] = Array.from(stroke, Number) as Stroke;
      // Dots this close to each other look like a line.
      for (let done = 0; done <= 1; done += 1 / 64) {
        const [first, second, third] = [(1 - done) ** 2, 2 * done * (1 - done), done ** 2];
        const [x, y] = [first * x1 + second * x2 + third * x3, first * y1 + second * y2 + third * y3];
        drawDot(left + x * unit, top + y * unit);
      }
    }
    left += (letterWidth + GAP) * unit;
  }

  return drawPng(width, height, (x, y) => {
    const share = whiteness[y * width + x]!;
    return share ? (color.map(part => Math.round(part + (255 - part) * share)) as Color) : color;
  });
}

const drawBanner = (color: Color) =>
  drawPng(800, 320, (x, y) => darker(color, (Math.floor((x + y) / 80) % 2 ? 0.75 : 0.85) - y / 1600));

const drawNobody = () =>
  drawPng(96, 96, (x, y) => {
    const isHead = Math.hypot(x - 48, y - 36) < 17;
    const areShoulders = Math.hypot(x - 48, (y - 92) * 0.9) < 32;
    return isHead || areShoulders ? WHITE : [189, 195, 201];
  });

/** A golden cup; its foot has room for the year. */
const drawTrophy = () =>
  drawPng(48, 92, (x, y) => {
    const middle = Math.abs(x - 24);
    const isBowl = y >= 8 && y < 50 && middle < 17 - Math.max(0, y - 26) * 0.55;
    const isHandle = Math.abs(Math.hypot(middle - 16, y - 22) - 6) < 1.6;
    const isFoot = (y >= 50 && y < 70 && middle < 3.5) || (y >= 70 && middle < 13 + (y - 70) * 0.2);
    if (!isBowl && !isHandle && !isFoot) return WHITE;
    return y >= 74 ? [222, 222, 222] : [230, 168, 23];
  });

/** A piece of a campus: streets, a green and a pin. */
const drawMap = () =>
  drawPng(800, 320, (x, y) => {
    const isPin = Math.hypot(x - 400, y - 130) < 26 || (y >= 130 && y < 190 && Math.abs(x - 400) < (190 - y) * 0.4);
    if (isPin) return Math.hypot(x - 400, y - 130) < 10 ? WHITE : [201, 60, 50];
    const isStreet = (x + y / 4) % 170 < 16 || (y - x / 9 + 200) % 110 < 14;
    if (isStreet) return WHITE;
    return Math.hypot((x - 560) / 1.6, y - 210) < 80 ? [196, 224, 190] : [232, 232, 226];
  });

export const pictures = [
  publicGet('/Images/Map.png', () => png(drawMap())),
  publicGet('/Images/Trophy.png', () => png(drawTrophy())),
  publicGet('/Images/NoImage.png', () => png(drawNobody())),
  publicGet('/Images/Initials/:color/:file', ({ params }) =>
    png(drawWords(params.file!.replace(/[^A-Z]/g, '').slice(0, 2), 144, 144, 5.5, parseColor(params.color))),
  ),
  publicGet('/Images/Promotion/:file', ({ params }) =>
    png(drawWords(params.file!.replace('.png', '').replaceAll('-', ' '), 780, 100, 4, [46, 125, 91])),
  ),
  publicGet('/Images/Banner/:file', ({ params }) => png(drawBanner(parseColor(params.file!.slice(0, 6))))),
];
