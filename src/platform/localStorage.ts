import { Platform } from 'react-native';

const texts = new Map<string, string>();
/** Loses its texts when the page closes. */
const inMemory: Storage = {
  get length() {
    return texts.size;
  },
  key: index => [...texts.keys()][index] ?? null,
  getItem: key => texts.get(key) ?? null,
  setItem: (key, text) => void texts.set(key, text),
  removeItem: key => void texts.delete(key),
  clear: () => texts.clear(),
};

/**
 * Some browsers have no `localStorage`, and others refuse to read it, for example if the user has blocked site data.
 * This replaces it by one that lives in memory.
 */
export function replaceMissingStorage(): void {
  if (Platform.OS !== 'web') return;
  try {
    window.localStorage.getItem('');
  } catch {
    Object.defineProperty(window, 'localStorage', { value: inMemory });
  }
}

/** Whether `localStorage` keeps its texts when the page closes. */
export const isStorageKept = () => window.localStorage !== inMemory;
