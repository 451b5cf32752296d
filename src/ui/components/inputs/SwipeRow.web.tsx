import { type ComponentType, lazy, Suspense } from 'react';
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

export const SwipeRow = (props: SwipeableRowProps) => (
  <Suspense fallback={props.children}>
    <SwipeableRow {...props} />
  </Suspense>
);
