import { type Entries, plainEntries } from './plainEntries';

const TABLE = 'entries';

let opening: Promise<IDBDatabase> | undefined;

function open(): Promise<IDBDatabase> {
  opening ??= new Promise((resolve, reject) => {
    const request = indexedDB.open('offline', 1);
    request.onupgradeneeded = () => request.result.createObjectStore(TABLE);
    request.onerror = () => reject(request.error);
    request.onsuccess = () => {
      // The browser may close it while the app is in the background; the next work opens it again.
      request.result.onclose = () => {
        opening = undefined;
      };
      resolve(request.result);
    };
  });
  return opening;
}

/** Resolves once everything that `work` asks for has been stored, for all windows alike. */
async function transact(mode: IDBTransactionMode, work: (table: IDBObjectStore) => void): Promise<void> {
  const transaction = (await open()).transaction(TABLE, mode);
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
    work(transaction.objectStore(TABLE));
  });
}

const inDatabase: Entries = {
  async read(key) {
    let request!: IDBRequest<string | undefined>;
    await transact('readonly', table => {
      request = table.get(key);
    });
    return request.result ?? null;
  },

  async readAll(start) {
    const range = IDBKeyRange.bound(start, `${start}\uffff`);
    let keys!: IDBRequest<IDBValidKey[]>;
    let texts!: IDBRequest<string[]>;
    await transact('readonly', table => {
      keys = table.getAllKeys(range);
      texts = table.getAll(range);
    });
    return Object.fromEntries(keys.result.map((key, place) => [key, texts.result[place]!]));
  },

  update: (key, change) =>
    transact('readwrite', table => {
      const request = table.get(key);
      request.onsuccess = () => {
        const text = change(request.result ?? null);
        if (text === null) table.delete(key);
        else table.put(text, key);
      };
    }),
};

/** Some private windows have no database; there the page's own storage does, which windows see each other change late. */
const store = () =>
  open().then(
    () => inDatabase,
    () => plainEntries,
  );

/** The plain storage of a browser holds little, and windows see each other's changes late: a database does better. */
export const storedEntries: Entries = {
  read: async key => (await store()).read(key),
  readAll: async start => (await store()).readAll(start),
  update: async (key, change) => (await store()).update(key, change),
};
