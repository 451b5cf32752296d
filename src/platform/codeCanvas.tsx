import type { ReactNode } from 'react';

export interface CodeCanvasProps {
  /** White beside the code, and above and below it, by which scanners find it. */
  margin: { x: number; y: number };
  children: ReactNode;
}

/** Phones show a drawn code in its own colours. */
export const CodeCanvas = ({ children }: CodeCanvasProps) => children;
