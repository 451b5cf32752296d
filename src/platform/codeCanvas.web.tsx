import { useEffect, useRef } from 'react';
import type { CodeCanvasProps } from './codeCanvas';

/** Canvas pixels for each pixel of the page, so that the code is also sharp when it is enlarged or printed. */
const DETAIL = 4;

/**
 * Covers the code with a copy on a canvas. Browsers that darken light pages change the colors of everything else, and
 * scanners can't read the code then.
 */
export function CodeCanvas({ margin: { x, y }, children }: CodeCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  // After every render, because the code may have changed.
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
