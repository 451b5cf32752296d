import AsyncStorage from '@react-native-async-storage/async-storage';
import * as SecureStore from 'expo-secure-store';
import { Platform } from 'react-native';

type Store = Pick<typeof AsyncStorage, 'getItem' | 'setItem' | 'removeItem'>;

const secureStore: Store = {
  getItem: key => SecureStore.getItemAsync(key),
  setItem: (key, value) => SecureStore.setItemAsync(key, value),
  removeItem: key => SecureStore.deleteItemAsync(key),
};

/**
 * Where the parts of a text are, stored as "set:count". Each save writes to the other one of two sets, so that an
 * interrupted save leaves the old text intact.
 */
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

/**
 * Splits JSON texts into parts, for a store that doesn't take long values. The entry that lists the parts is in plain
 * storage, which is deleted with the app. So parts that the secure store keeps after an uninstall are never read again.
 */
function inParts(store: Store, partLength: number): Store {
  const removeParts = (key: string, parts?: Parts) =>
    parts && Promise.all(namesOf(key, parts).map(name => store.removeItem(name)));
  return {
    async getItem(key) {
      const entry = await AsyncStorage.getItem(key);
      const parts = partsOf(entry);
      // The entry is the text itself if it is short, or was saved before the secure store was used.
      if (!parts) return entry;
      const texts = await Promise.all(namesOf(key, parts).map(name => store.getItem(name)));
      return texts.includes(null) ? null : texts.join('');
    },

    async setItem(key, json) {
      const before = partsOf(await AsyncStorage.getItem(key));
      if (store === AsyncStorage && json.length <= partLength) await store.setItem(key, json);
      else {
        const text = toAscii(json);
        const parts = { set: before?.set === 0 ? 1 : 0, count: Math.ceil(text.length / partLength) };
        await Promise.all(
          namesOf(key, parts).map((name, part) =>
            store.setItem(name, text.slice(part * partLength, (part + 1) * partLength)),
          ),
        );
        await AsyncStorage.setItem(key, `${parts.set}:${parts.count}`);
      }
      await removeParts(key, before);
    },

    async removeItem(key) {
      const parts = partsOf(await AsyncStorage.getItem(key));
      await AsyncStorage.removeItem(key);
      await removeParts(key, parts);
    },
  };
}

const isWeb = Platform.OS === 'web';

/** Android can't read an entry of more than 2 MB from plain storage. A character takes up to three bytes. */
export const plainTexts: Store = isWeb ? AsyncStorage : inParts(AsyncStorage, 500_000);

/** The secure store takes values of up to about 2 KB. Browsers have none, so they use `localStorage`. */
export const secureTexts: Store = isWeb ? AsyncStorage : inParts(secureStore, 2000);
