import { type ComponentType, lazy, type MouseEvent, Suspense, useRef } from 'react';
import type { SwipeableRowProps } from './SwipeableRow';

type Row = ComponentType<SwipeableRowProps>;
const PlainRow: Row = ({ children }) => children;

/** Swiping takes more code than many a page: the browser fetches it with the first row that needs it. */
const SwipeableRow = lazy<Row>(() =>
  import('./SwipeableRow').then(
    module => ({ default: module.SwipeableRow }),
    () => ({ default: PlainRow }),
  ),
);

const DRAG = 10;

export function SwipeRow(props: SwipeableRowProps) {
  const start = useRef(0);
  /** A mouse that drags a row lets go of it there, which the browser takes for a click on the row. */
  const dropDrag = (event: MouseEvent) => {
    if (event.detail && Math.abs(event.clientX - start.current) > DRAG) event.stopPropagation();
  };
  return (
    <Suspense fallback={props.children}>
      <div
        role="presentation"
        style={{ display: 'contents' }}
        onPointerDownCapture={event => {
          start.current = event.clientX;
        }}
        onClickCapture={dropDrag}
      >
        <SwipeableRow {...props} />
      </div>
    </Suspense>
  );
}
