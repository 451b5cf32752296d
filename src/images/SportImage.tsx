/*
 * Turns a sport's English name into a color and a white line drawing, shown either as a round icon
 * or as a wide background. The name is tested against a list of patterns from top to bottom, so a
 * specific pattern has to stand before a general one that also matches, and /ball/ comes last.
 * Both components use the same lookup and the same elements, which are created once, when the
 * module loads. The drawings are made for a canvas of 64 by 64.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Circle, Ellipse, G, Path, Rect, Svg } from '@/platform/svg';

/**
 * The line style that the drawings share. Props after the spread override it, such as the thicker
 * strokeWidth={5} of the hockey stick.
 */
const seam = { fill: 'none', stroke: '#fff', strokeWidth: 3.5, strokeLinecap: 'round' } as const;

/**
 * Draws the outline of a ball and its seams on top. The circle reaches from 12 to 52 in both
 * directions. Nothing clips the seams, so their own coordinates have to stay inside it.
 */
const ball = (seams: ReactNode) => (
  <G>
    <Circle cx={32} cy={32} r={20} fill="none" stroke="#fff" strokeWidth={3.5} />
    {seams}
  </G>
);

/**
 * For pictures that consist of a single path. Circles within such a path end 0.1 beside their
 * start, as in "a4 4 0 1 0 .1 0", because an arc whose two ends are the same point isn't drawn.
 */
const drawing = (lines: string) => <Path d={lines} {...seam} strokeLinejoin="round" />;

/** The first entry whose pattern matches the sport's English name is used. */
const PICTURES: [name: RegExp, color: string, picture: ReactNode][] = [
  [/basketball/, '#d9772b', ball(<Path d="M12 32h40M32 12v40M18 18c8 8 8 20 0 28M46 18c-8 8-8 20 0 28" {...seam} />)],
  [
    /soccer/,
    '#2f8f4e',
    ball(
      <Path
        d="M32 23l9 6.500-3.500 10.500h-11L23 29.500zM32 23v-10M41 29.500l9-3M37.500 40l6 8M26.500 40l-6 8M23 29.500l-9-3"
        {...seam}
        strokeLinejoin="round"
      />,
    ),
  ],
  [
    /water|swim/,
    '#1d86b8',
    <Path
      key="water"
      d="M12 24q5-6 10 0t10 0 10 0 10 0M12 34q5-6 10 0t10 0 10 0 10 0M12 44q5-6 10 0t10 0 10 0 10 0"
      {...seam}
    />,
  ],
  [
    /volley|wally/,
    '#2c74b8',
    ball(
      <Path
        d="M32 32C28 22 32 15 40 13.500M32 32c10-4 17 0 19.500 6M32 32c-4 10-13 12-19 6M32 12c-10 6-14 14-12 24M32 52"
        {...seam}
      />,
    ),
  ],
  [
    /football|rugby/,
    '#8a4b2a',
    <G key="football" transform="rotate(-35 32 32)">
      <Ellipse cx={32} cy={32} rx={22} ry={13} fill="none" stroke="#fff" strokeWidth={3.5} />
      <Path d="M23 32h18M27 28v8M32 28v8M37 28v8" {...seam} />
    </G>,
  ],
  [/softball|baseball|wiffle/, '#b8a012', ball(<Path d="M18 17c9 8 9 22 0 30M46 17c-9 8-9 22 0 30" {...seam} />)],
  [
    /pong|table tennis|squash|racquet|pickle/,
    '#a8437f',
    <G key="racket" transform="rotate(45 32 32)">
      <Ellipse cx={32} cy={23} rx={11} ry={14} fill="none" stroke="#fff" strokeWidth={3.5} />
      <Path d="M32 38v17" {...seam} strokeWidth={5} />
    </G>,
  ],
  [/tennis/, '#6f9a1f', ball(<Path d="M14 24c12 2 18 12 18 27M50 40C38 38 32 28 32 13" {...seam} />)],
  [
    /badminton/,
    '#5a5fc0',
    <Path
      key="badminton"
      d="M26 44l-10-24M38 44l10-24M32 43V16M18 24h28M22 33h20M25 43a7 7 0 1 0 14 0z"
      {...seam}
      strokeLinejoin="round"
    />,
  ],
  [
    /ultimate|frisbee|disc/,
    '#1f8a8a',
    <G key="disc">
      <Ellipse cx={32} cy={30} rx={22} ry={10} fill="none" stroke="#fff" strokeWidth={3.5} />
      <Path d="M10 30v5c4 8 13 11 22 11s18-3 22-11v-5M22 29c6-3 14-3 20 0" {...seam} />
    </G>,
  ],
  [/hockey|broom/, '#34607d', <Path key="hockey" d="M42 12L30 44c-2 5-6 6-16 6M44 50h8" {...seam} strokeWidth={5} />],
  [/golf/, '#3c8a3c', <Path key="golf" d="M28 50V13l17 7-17 8M18 50h28" {...seam} strokeLinejoin="round" />],
  [
    /bowling/,
    '#b5533c',
    <Path
      key="bowling"
      d="M32 11c-4 0-6 3-6 7 0 5 3 7 1 12-2 5-5 8-5 14 0 3 1 6 2 8h16c1-2 2-5 2-8 0-6-3-9-5-14-2-5 1-7 1-12 0-4-2-7-6-7zM28 25h8"
      {...seam}
    />,
  ],
  [/weight|fitness/, '#5b6b7a', <Path key="weight" d="M21 21v22M14 26v12M43 21v22M50 26v12M21 32h22" {...seam} />],
  [
    /cycling/,
    '#7a5bb5',
    <G key="cycling">
      <Circle cx={18} cy={39} r={9} {...seam} />
      <Circle cx={46} cy={39} r={9} {...seam} />
      <Path d="M18 39l8-15h14l6 15M26 24l6 15H18M32 39l8-15-2-6h5M23 19h6" {...seam} strokeLinejoin="round" />
    </G>,
  ],
  [
    /running/,
    '#d1495b',
    drawing('M40 11a4 4 0 1 0 .1 0M36 23L29 35 38 41 35 52M29 35L25 44H14M20 30L25 23H36L41 30H48'),
  ],
  [
    /lacrosse/,
    '#3b7a57',
    drawing('M13 51L30 34C25 24 34 11 45 13A6 6 0 0 1 51 19C53 30 40 39 30 34M32 23L41 32M39 16L48 25'),
  ],
  [/skiing/, '#4a90c2', drawing('M38 10a4 4 0 1 0 .1 0M13 42L43 54q4 1 6-2M29 48L35 39 23 33 32 22 45 29 48 44')],
  [/fencing/, '#6d4c7d', drawing('M14 50L49 13M50 50L15 13M15 37q3 9 12 11M49 37q-3 9-12 11')],
  [
    /billiard/,
    '#0f6b4f',
    drawing('M32 12a20 20 0 1 0 .1 0M32 21a11 11 0 1 0 .1 0M32 26a3 3 0 1 0 .1 0M32 32a3 3 0 1 0 .1 0'),
  ],
  [
    /card/,
    '#9c2f4d',
    drawing(
      'M27 16H44a3 3 0 0 1 3 3V46a3 3 0 0 1-3 3H27a3 3 0 0 1-3-3V19a3 3 0 0 1 3-3zM17 20L11 22 17 47M35.5 39l-5-6a3 3 0 0 1 5-3 3 3 0 0 1 5 3z',
    ),
  ],
  [/cricket/, '#7d8a2e', drawing('M48 13L38 23M33 20L43 30 23 49q-4 3-8-1t-1-8zM45 41a4 4 0 1 0 .1 0')],
  [
    /video/,
    '#4b4fa0',
    drawing(
      'M21 21H43C50 21 53 35 52 42 51 47 46 47 43 43L39 37H25L21 43C18 47 13 47 12 42 11 35 14 21 21 21zM24 25V33M20 29H28M39 31V31M44 27V27',
    ),
  ],
  [
    /curling/,
    '#8a6d5b',
    drawing(
      'M20 32H44a6 6 0 0 1 6 6V43a6 6 0 0 1-6 6H20a6 6 0 0 1-6-6V38a6 6 0 0 1 6-6zM14 40.5H50M26 32V26a4 4 0 0 1 4-4H42',
    ),
  ],
  [/ball/, '#c0392b', ball(<Path d="M20 26a14 14 0 0 1 9-7" {...seam} />)],
];
/**
 * Has the same shape as the entries of the list, so the components can unpack either one. It is
 * chosen when the search finds nothing, not by its pattern.
 */
const OTHER: (typeof PICTURES)[number] = [
  /./,
  '#19589b',
  <Path
    key="other"
    d="M22 14h20v12a10 10 0 0 1-20 0zM22 18h-7c0 8 3 11 8 11M42 18h7c0 8-3 11-8 11M32 36v8M24 50h16"
    {...seam}
    strokeLinejoin="round"
  />,
];

/**
 * The patterns are in lower case, so the name is converted first. "Table Tennis" matches the
 * racket entry before /tennis/ is tried, and "Disc Golf" gets the disc instead of the flag.
 * Without a sport, the empty default matches no pattern and leads to OTHER.
 */
const pictureOf = (sport = '') => PICTURES.find(([name]) => name.test(sport.toLowerCase())) ?? OTHER;

/** The picture of a sport, found by its English name. Unknown sports get a cup. */
export function SportImage({ sport, size = 48 }: { sport?: string; size?: number }) {
  const [, color, picture] = pictureOf(sport);
  // The colored disc touches all four edges of the canvas. It has to come before the picture, or
  // it would cover the white lines.
  return (
    <Svg width={size} height={size} viewBox="0 0 64 64" aria-hidden>
      <Circle cx={32} cy={32} r={32} fill={color} />
      {picture}
    </Svg>
  );
}

/** Fills its parent with a sport's color and picture, as a background for text. */
export function SportBackground({ sport }: { sport?: string }) {
  const [, color, picture] = pictureOf(sport);
  // With "slice", the canvas covers the whole parent, and whatever sticks out is cut off evenly
  // around the middle. The drawing is doubled to 128 units and moved, so its center lands at 78 +
  // 64 = 142 and -14 + 64 = 50: in the right part, at half height.
  return (
    <Svg
      width="100%"
      height="100%"
      viewBox="0 0 180 100"
      preserveAspectRatio="xMidYMid slice"
      style={StyleSheet.absoluteFill}
      aria-hidden
    >
      <Rect width={180} height={100} fill={color} />
      <G opacity={0.45} transform="translate(78 -14) scale(2)">
        {picture}
      </G>
    </Svg>
  );
}
