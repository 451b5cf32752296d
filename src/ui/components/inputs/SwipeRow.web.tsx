import { type CSSProperties, type PointerEvent, useRef } from 'react';
import type { SwipeRowProps } from './SwipeRow';

/** How far a mouse moves before it drags the row instead of clicking on it. */
const DRAG = 10;

const cover = (row?: HTMLElement | null) => row?.scrollTo({ left: 0, behavior: 'smooth' });
let touchedRow: HTMLElement | null = null;

/** The hidden buttons are beside the row, and the browser scrolls to them. Only dragging with a mouse needs code. */
export function SwipeRow({ actions, children }: SwipeRowProps) {
  const row = useRef<HTMLDivElement>(null);
  const drag = useRef({ x: 0, left: 0, isOn: false });

  const touch = ({ clientX }: PointerEvent) => {
    if (touchedRow !== row.current) cover(touchedRow);
    touchedRow = row.current;
    drag.current = { x: clientX, left: row.current!.scrollLeft, isOn: false };
  };
  const move = ({ pointerType, buttons, clientX }: PointerEvent) => {
    const { x, left, isOn } = drag.current;
    if (pointerType !== 'mouse' || !buttons || (!isOn && Math.abs(clientX - x) < DRAG)) return;
    drag.current.isOn = true;
    row.current!.style.scrollSnapType = 'none';
    row.current!.scrollLeft = left + x - clientX;
  };
  /**
   * Moves the focus to the row. Otherwise, when a dialog that the button has opened closes, the focus returns to the
   * hidden button, and the browser scrolls to it.
   */
  const close = () => {
    cover(row.current);
    row.current!.focus({ preventScroll: true });
  };
  const drop = () => {
    row.current!.style.scrollSnapType = styles.row.scrollSnapType;
  };

  return (
    <div
      ref={row}
      role="presentation"
      tabIndex={-1}
      style={styles.row}
      onPointerDownCapture={touch}
      onPointerMove={move}
      onPointerUp={drop}
      onPointerLeave={drop}
      // At the end of a drag the browser sends a click, which must not reach the row.
      onClickCapture={event => drag.current.isOn && event.stopPropagation()}
    >
      <div style={styles.content}>{children}</div>
      <div style={styles.actions}>{typeof actions === 'function' ? actions(close) : actions}</div>
    </div>
  );
}

const styles = {
  row: {
    display: 'flex',
    overflow: 'auto hidden',
    scrollSnapType: 'x mandatory',
    scrollbarWidth: 'none',
    outline: 'none',
  },
  content: { display: 'flex', flexDirection: 'column', flex: '0 0 100%', minWidth: 0, scrollSnapAlign: 'start' },
  actions: { display: 'flex', flexShrink: 0, scrollSnapAlign: 'end' },
} satisfies Record<string, CSSProperties>;
