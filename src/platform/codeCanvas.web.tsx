import { useEffect, useRef } from 'react';
import type { CodeCanvasProps } from './codeCanvas';

/** Points for each of the page's: sharp on any screen, enlarged and printed. */
const DETAIL = 4;

/**
 * Covers the drawing of a code with the same one on a canvas: browsers that darken light pages turn the colours of all
 * else, and no scanner reads the code then.
 */
export function CodeCanvas({ margin: { x, y }, children }: CodeCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  // Each time: the code may be another one.
  useEffect(() => {
    const cover = canvas.current!;
    const drawing = cover.parentElement!.querySelector('svg')!;
    const draw = () => {
      const picture = new Image(drawing.clientWidth * DETAIL, drawing.clientHeight * DETAIL);
      const copy = drawing.cloneNode(true) as SVGElement;
      copy.setAttribute('width', `${picture.width}`);
      copy.setAttribute('height', `${picture.height}`);
      picture.onload = () => {
        cover.width = picture.width + 2 * x * DETAIL;
        cover.height = picture.height + 2 * y * DETAIL;
        const pen = cover.getContext('2d')!;
        pen.fillStyle = '#fff';
        pen.fillRect(0, 0, cover.width, cover.height);
        pen.drawImage(picture, x * DETAIL, y * DETAIL);
      };
      picture.src = `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(copy))}`;
    };
    const sizes = new ResizeObserver(draw);
    sizes.observe(drawing);
    return () => sizes.disconnect();
  });
  const [width, height] = [x, y].map(margin => `calc(100% + ${2 * margin}px)`);
  return (
    <div style={{ position: 'relative', display: 'flex', width: '100%', height: '100%' }}>
      {children}
      <canvas ref={canvas} aria-hidden style={{ position: 'absolute', left: -x, top: -y, width, height }} />
    </div>
  );
}
