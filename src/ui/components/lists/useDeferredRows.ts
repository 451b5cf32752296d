import { createContext, useContext, useDeferredValue } from 'react';

/** True if the tab was open before. It then scrolls back to where it was left, so all its rows are needed at once. */
export const WasOpenContext = createContext(false);

/** Returns only the first `count` rows for the first render, and all rows as soon as the app has time. */
export function useDeferredRows<Row>(rows: Row[], count: number): Row[] {
  const hasRest = useDeferredValue(true, useContext(WasOpenContext));
  return hasRest ? rows : rows.slice(0, count);
}
