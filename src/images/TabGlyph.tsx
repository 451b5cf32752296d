/*
 * Draws a tab's icon as a single outlined path, in the color and size that the caller passes.
 */
import { Path, Svg } from '@/platform/svg';

/**
 * The paths are made for a canvas of 24 by 24. They are stroked and not filled, so closed shapes
 * look hollow.
 */
const GLYPHS = {
  home: 'M4 11.5 12 4l8 7.5V20a1 1 0 0 1-1 1h-4.5v-6h-5v6H5a1 1 0 0 1-1-1z',
  event: 'M5 5.5h14a1 1 0 0 1 1 1V20a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1V6.5a1 1 0 0 1 1-1zM4 10h16M8 3v4M16 3v4M8 14h3v3H8z',
  network: 'M3 9l9-5 9 5-9 5zM7 11.5V17c1.5 1.6 3.2 2.3 5 2.3s3.5-.7 5-2.3v-5.5M21 9v6',
  chat: 'M5 4.5h14a1.5 1.5 0 0 1 1.5 1.5v9a1.5 1.5 0 0 1-1.5 1.5h-7L7 20.5v-4H5A1.5 1.5 0 0 1 3.5 15V6A1.5 1.5 0 0 1 5 4.5z',
  me: 'M12 12a4.2 4.2 0 1 0 0-8.4 4.2 4.2 0 0 0 0 8.4zM4.5 20.5c.6-3.6 3.6-5.7 7.5-5.7s6.9 2.1 7.5 5.7',
};

interface TabGlyphProps {
  /**
   * Tied to the table's keys, so an unknown icon doesn't compile.
   */
  name: keyof typeof GLYPHS;
  color: string;
  size: number;
}

/** The icons of the main tabs. */
export const TabGlyph = ({ name, color, size }: TabGlyphProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
    <Path d={GLYPHS[name]} fill="none" stroke={color} strokeWidth={1.9} strokeLinecap="round" strokeLinejoin="round" />
  </Svg>
);
