/*
 * Draws the illustrations of empty pages from vector shapes and picks one by its name. The
 * pictures are elements that are created once, when the module loads, and the component places the
 * chosen one on a pale disc. They share a canvas of 160 by 128, and the component keeps that
 * ratio: a size of 100 gives a height of 80.
 */
import type { ReactNode } from 'react';
import { Circle, G, Path, Rect, Svg } from '@/platform/svg';

/**
 * The blue strokes. A prop written after the spread replaces the value from here, as
 * strokeWidth={6} does, so the order of props matters. The const assertion keeps words such as
 * "round" as literal types instead of plain strings.
 */
const line = {
  fill: 'none',
  stroke: '#8fb1d3',
  strokeWidth: 4,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const;
/**
 * The new stroke has to follow the spread, or the blue of the line style would win. Width, caps
 * and joins are shared, so a change there affects both colors.
 */
const accent = { ...line, stroke: '#eea236' };

/**
 * Later shapes cover earlier ones, so a body with a white fill comes before the details on it. The
 * three dots of the message bubble are strokes of length 0.1: their round caps and a width of 8
 * turn them into dots. The satisfies check keeps the exact keys, whereas a Record annotation would
 * widen them to string.
 */
const PICTURES = {
  /** A calendar with a ball. */
  games: (
    <G>
      <Rect x={42} y={34} width={76} height={66} rx={8} fill="#fff" stroke="#8fb1d3" strokeWidth={4} />
      <Path d="M42 54h76M60 26v14M100 26v14" {...line} />
      <Circle cx={80} cy={77} r={13} {...accent} />
      <Path d="M67 77h26M80 64v26" {...accent} strokeWidth={3} />
    </G>
  ),
  /** A jersey. */
  teams: (
    <G>
      <Path
        d="M62 34l-24 12 8 20 10-4v40h48V62l10 4 8-20-24-12c-3 8-9 12-18 12s-15-4-18-12z"
        fill="#fff"
        stroke="#8fb1d3"
        strokeWidth={4}
        strokeLinejoin="round"
      />
      <Path d="M74 66h10l-6 24" {...accent} />
    </G>
  ),
  /** A magnifying glass with a cross. */
  results: (
    <G>
      <Circle cx={74} cy={62} r={27} fill="#fff" stroke="#8fb1d3" strokeWidth={4} />
      <Path d="M94 82l22 22" {...line} strokeWidth={7} />
      <Path d="M66 54l16 16M82 54L66 70" {...accent} />
    </G>
  ),
  /** A receipt. */
  payments: (
    <G>
      <Path
        d="M54 30h52v72l-9-7-8 7-9-7-9 7-8-7-10 7z"
        fill="#fff"
        stroke="#8fb1d3"
        strokeWidth={4}
        strokeLinejoin="round"
      />
      <Path d="M68 48h24M68 62h14" {...accent} />
    </G>
  ),
  messages: (
    <G>
      <Path
        d="M46 34h68a8 8 0 0 1 8 8v38a8 8 0 0 1-8 8H80L62 104V88H46a8 8 0 0 1-8-8V42a8 8 0 0 1 8-8z"
        fill="#fff"
        stroke="#8fb1d3"
        strokeWidth={4}
        strokeLinejoin="round"
      />
      <Path d="M60 61h.1M80 61h.1M100 61h.1" {...accent} strokeWidth={8} />
    </G>
  ),
  /** Crossed-out radio waves. */
  offline: (
    <G>
      <Path d="M44 58c22-20 50-20 72 0M56 73c15-13 33-13 48 0M68 88c8-6 16-6 24 0" {...line} strokeWidth={6} />
      <Path d="M52 104l56-72" {...accent} strokeWidth={6} />
    </G>
  ),
  /** A padlock. */
  refused: (
    <G>
      <Path d="M62 62V50a18 18 0 0 1 36 0v12" {...line} strokeWidth={6} />
      <Rect x={50} y={62} width={60} height={42} rx={8} fill="#fff" stroke="#8fb1d3" strokeWidth={4} />
      <Path d="M80 78v11" {...accent} strokeWidth={8} />
    </G>
  ),
  /** A torn sheet of paper. */
  torn: (
    <G>
      <Rect x={50} y={30} width={60} height={76} rx={8} fill="#fff" stroke="#8fb1d3" strokeWidth={4} />
      <Path d="M84 30L70 50l18 14-14 18 10 24" {...accent} />
    </G>
  ),
  people: (
    <G>
      <Circle cx={80} cy={52} r={16} fill="#fff" stroke="#8fb1d3" strokeWidth={4} />
      <Path
        d="M50 102c3-20 15-28 30-28s27 8 30 28z"
        fill="#fff"
        stroke="#8fb1d3"
        strokeWidth={4}
        strokeLinejoin="round"
      />
      <Path d="M116 44v16M108 52h16" {...accent} />
    </G>
  ),
  /** A cup. */
  trophies: (
    <G>
      <Path
        d="M62 32h36v22a18 18 0 0 1-36 0zM62 38H48c0 14 5 19 15 20M98 38h14c0 14-5 19-15 20M80 72v14"
        fill="#fff"
        stroke="#8fb1d3"
        strokeWidth={4}
        strokeLinejoin="round"
      />
      <Path d="M62 98h36M68 88h24" {...accent} />
    </G>
  ),
  /** A ball. */
  sports: (
    <G>
      <Circle cx={80} cy={62} r={30} fill="#fff" stroke="#8fb1d3" strokeWidth={4} />
      <Path d="M50 62h60M80 32v60M59 41c12 12 12 30 0 42M101 41c-12 12-12 30 0 42" {...line} />
      <Path d="M56 104h48" {...accent} />
    </G>
  ),
} satisfies Record<string, ReactNode>;

/**
 * Follows the keys of the table, so a new entry is a valid name at once. After an entry is
 * removed, pages that still name it no longer compile.
 */
export type EmptyPictureName = keyof typeof PICTURES;

/** The picture above the text of an empty page. */
export const EmptyPicture = ({ name, size = 160 }: { name: EmptyPictureName; size?: number }) => (
  <Svg width={size} height={size * 0.8} viewBox="0 0 160 128" aria-hidden>
    <Circle cx={80} cy={66} r={58} fill="#e8f0f8" />
    {PICTURES[name]}
  </Svg>
);
