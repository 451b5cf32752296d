import AsyncStorage from '@react-native-async-storage/async-storage';

/** Small named stores of texts, which the app's native side reads too where a build has one. */
export const preferences = {
  /** Nobody waits for the write, and a failed one changes nothing in the app. */
  set(store: string, key: string, value: string): void {
    AsyncStorage.setItem(`${store}.${key}`, value).catch(() => {});
  },
};
