import type { ReactNode } from 'react';

export interface CodeCanvasProps {
  /** The width of the white border that scanners need: left and right (`x`), above and below (`y`). */
  margin: { x: number; y: number };
  children: ReactNode;
}

/** Does nothing on phones, because they never change the colors of a code. Browsers may do that. */
export const CodeCanvas = ({ children }: CodeCanvasProps) => children;
