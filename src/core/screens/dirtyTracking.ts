import { createContext, useContext } from 'react';

/** Tells the page around that the visitor enters something: it is not loaded again until that is saved. */
export const MarkDirtyContext = createContext(() => {});

/**
 * For fields whose content no load touches, such as a filter's or a window's, and for ticks that are sent at once: their
 * `MarkDirtyContext` notes nothing.
 */
export const neverDirty = () => {};

/** What a field calls with its new value. */
export function useDirtyTracking<Args extends unknown[]>(onChange?: ((...args: Args) => void) | null) {
  const note = useContext(MarkDirtyContext);
  return (...args: Args) => {
    note();
    onChange?.(...args);
  };
}
