import AsyncStorage from '@react-native-async-storage/async-storage';

/** Texts in small named stores. Native code reads them too, if a build has such code. */
export const preferences = {
  /** Errors are ignored, because the app itself doesn't need these values. */
  set(store: string, key: string, value: string): void {
    AsyncStorage.setItem(`${store}.${key}`, value).catch(() => {});
  },
};
