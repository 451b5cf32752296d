import { createContext, useContext, useDeferredValue } from 'react';

/** Whether a tab was open before: it returns to where it was left, for which all its rows have to stand. */
export const WasOpenContext = createContext(false);

/** The rows that fill the screen come first; the rest follows as soon as those are drawn and nobody waits. */
export function useDeferredRows<Row>(rows: Row[], count: number): Row[] {
  const hasRest = useDeferredValue(true, useContext(WasOpenContext));
  return hasRest ? rows : rows.slice(0, count);
}
