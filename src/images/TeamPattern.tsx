/*
 * Looks up a team's color name in a table of drawings and shows the match as a narrow strip. The
 * name has to match exactly, including capitals.
 */
import type { ReactNode } from 'react';
import { Circle, Path, Rect, Svg } from '@/platform/svg';

/**
 * The circles of TieDye shrink from a radius of 14 to 11.3, 8.6, 5.9 and 3.2. Drawn in this order,
 * each smaller one leaves a ring of the previous one visible.
 */
const PATTERNS: Record<string, ReactNode> = {
  Camouflage: (
    <>
      <Rect width={10} height={32} fill="#7b8a53" />
      <Path d="M0 2c4-1 5 3 3 5s-3 1-3 1zM10 8c-4 0-5 4-3 6l3 1zM0 20c5-1 7 3 4 6l-4 1z" fill="#46542c" />
      <Path d="M5 0h5v4c-3 1-5-1-5-4zM0 12c3 0 5 2 3 5l-3 1zM10 21c-3 0-5 2-4 5l4 2zM3 29l4 3H2z" fill="#a99a6b" />
    </>
  ),
  TieDye: (
    <>
      <Rect width={10} height={32} fill="#e8508b" />
      {['#f59b2e', '#f2d544', '#57b85c', '#3f8fd2', '#8456b8'].map((color, index) => (
        <Circle key={color} cx={5} cy={16} r={14 - index * 2.7} fill={color} />
      ))}
    </>
  ),
};

/** For teams whose color is a pattern. Shows nothing for any other color. */
export const TeamPattern = ({ name }: { name?: string | null }) =>
  name && PATTERNS[name] ? (
    <Svg width={10} height={32} viewBox="0 0 10 32" aria-label={name}>
      {PATTERNS[name]}
    </Svg>
  ) : null;
