import { type Color, drawPng } from '../png';
import { page, RawReply } from '../router';

/** Logos, photos and banners of the demo school, drawn when somebody asks for them. Phones show no SVG, hence PNG. */

/** The letters A to Z, five dots wide and seven high: a base-32 digit a line. */
const LETTERS =
  'ehhvhhh uhhuhhu ehggghe uhhhhhu vgguggv vgguggg ehgnhhf hhhvhhh e44444e 72222ic hikokih ggggggv hrllhhh hhpljhh ehhhhhe uhhuggg ehhhlid uhhukih fgge11u v444444 hhhhhhe hhhhha4 hhhllla hha4ahh hhha444 v1248gv'.split(
    ' ',
  );
const SIZE = 96;
const DOT = 6;
const WHITE: Color = [255, 255, 255];

const png = (body: Buffer) => new RawReply(body, 'image/png', 200, { 'cache-control': 'public, max-age=86400' });

const parseColor = (text = ''): Color => {
  const value = Number.parseInt(text, 16) || 0;
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255];
};
const darker = (color: Color, share: number) => color.map(part => Math.round(part * share)) as Color;

function isInked(text: string, column: number, row: number): boolean {
  const letter = LETTERS[text.charCodeAt(Math.floor(column / 6)) - 65];
  const line = letter && row >= 0 && column >= 0 ? Number.parseInt(letter[row] ?? '0', 32) : 0;
  return column % 6 < 5 && ((line >> (4 - (column % 6))) & 1) === 1;
}

function drawInitials(color: Color, text: string): Buffer {
  const left = (SIZE - (text.length * 6 - 1) * DOT) / 2;
  const top = (SIZE - 7 * DOT) / 2;
  return drawPng(SIZE, SIZE, (x, y) =>
    isInked(text, Math.floor((x - left) / DOT), Math.floor((y - top) / DOT)) ? WHITE : color,
  );
}

const drawBanner = (color: Color) =>
  drawPng(800, 320, (x, y) => darker(color, (Math.floor((x + y) / 80) % 2 ? 0.75 : 0.85) - y / 1600));

/** A strip with words on it, as high as the place at the foot of the pages. */
function drawPromotion(color: Color, words: string): Buffer {
  const [width, height, dot] = [780, 100, 5];
  const left = (width - (words.length * 6 - 1) * dot) / 2;
  const top = (height - 7 * dot) / 2;
  return drawPng(width, height, (x, y) =>
    isInked(words, Math.floor((x - left) / dot), Math.floor((y - top) / dot)) ? WHITE : color,
  );
}

const drawNobody = () =>
  drawPng(SIZE, SIZE, (x, y) => {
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
  page('/Images/Map.png', () => png(drawMap())),
  page('/Images/Trophy.png', () => png(drawTrophy())),
  page('/Images/NoImage.png', () => png(drawNobody())),
  page('/Images/Initials/:color/:file', ({ params }) =>
    png(drawInitials(parseColor(params.color), params.file!.replace(/[^A-Z]/g, '').slice(0, 2))),
  ),
  page('/Images/Promotion/:file', ({ params }) =>
    png(drawPromotion([46, 125, 91], params.file!.replace('.png', '').replaceAll('-', ' '))),
  ),
  page('/Images/Banner/:file', ({ params }) => png(drawBanner(parseColor(params.file!.slice(0, 6))))),
];
