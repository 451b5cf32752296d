import AsyncStorage from '@react-native-async-storage/async-storage';
import * as SecureStore from 'expo-secure-store';
import { Platform } from 'react-native';

/** The secure store takes about 2 KB a value, so a longer text is kept in parts. */
const PART_LENGTH = 2000;

/** Where a text's parts are: "set:count". Two sets take turns, so that a save that is cut short leaves the old text. */
interface Parts {
  set: number;
  count: number;
}

const namesOf = (key: string, { set, count }: Parts) =>
  Array.from({ length: count }, (_, part) => `${key}.${set}.${part}`);

function partsOf(entry: string | null): Parts | undefined {
  const [, set, count] = /^(\d):(\d+)$/.exec(entry ?? '') ?? [];
  return set && count ? { set: Number(set), count: Number(count) } : undefined;
}

const toAscii = (json: string) =>
  json.replace(/[^ -~]/g, letter => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`);

const removeParts = (key: string, parts?: Parts) =>
  parts && Promise.all(namesOf(key, parts).map(name => SecureStore.deleteItemAsync(name)));

/**
 * JSON texts in the phone's secure store. The entry that names the parts is in plain storage, which goes with the app:
 * what the secure store keeps beyond an uninstall is not found again.
 */
const phoneTexts = {
  async getItem(key: string): Promise<string | null> {
    const entry = await AsyncStorage.getItem(key);
    const parts = partsOf(entry);
    // A text that was saved before the secure store was used stands there itself.
    if (!parts) return entry;
    const texts = await Promise.all(namesOf(key, parts).map(name => SecureStore.getItemAsync(name)));
    return texts.includes(null) ? null : texts.join('');
  },

  async setItem(key: string, json: string): Promise<void> {
    const before = partsOf(await AsyncStorage.getItem(key));
    const text = toAscii(json);
    const parts = { set: before?.set === 0 ? 1 : 0, count: Math.ceil(text.length / PART_LENGTH) };
    await Promise.all(
      namesOf(key, parts).map((name, part) =>
        SecureStore.setItemAsync(name, text.slice(part * PART_LENGTH, (part + 1) * PART_LENGTH)),
      ),
    );
    await AsyncStorage.setItem(key, `${parts.set}:${parts.count}`);
    await removeParts(key, before);
  },

  async removeItem(key: string): Promise<void> {
    const parts = partsOf(await AsyncStorage.getItem(key));
    await AsyncStorage.removeItem(key);
    await removeParts(key, parts);
  },
};

/** Browsers have no secure store; there the page's own storage keeps the texts. */
export const secureTexts: Pick<typeof phoneTexts, 'getItem' | 'setItem' | 'removeItem'> =
  Platform.OS === 'web' ? AsyncStorage : phoneTexts;
