import { createContext, useContext } from 'react';

/** Tells the surrounding page that the user has entered something. Until that is saved, the page doesn't load again. */
export const MarkDirtyContext = createContext(() => {});

/**
 * The value of `MarkDirtyContext` for fields that a load can't overwrite, such as those of a filter or a dialog, and
 * for ticks that are sent at once.
 */
export const neverDirty = () => {};

/** Returns a field's change handler, which also tells the page that the user has entered something. */
export function useDirtyTracking<Args extends unknown[]>(onChange?: ((...args: Args) => void) | null) {
  const markDirty = useContext(MarkDirtyContext);
  return (...args: Args) => {
    markDirty();
    onChange?.(...args);
  };
}
