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

async function ask<Answer>(question: (table: IDBObjectStore) => Answer): Promise<Answer> {
  let answer!: Answer;
  await transact('readonly', table => {
    answer = question(table);
  });
  return answer;
}

const from = (start: string) => IDBKeyRange.bound(start, `${start}\uffff`);

const inDatabase: Entries = {
  read: async key => (await ask(table => table.get(key))).result ?? null,

  keys: async start => (await ask(table => table.getAllKeys(from(start)))).result as string[],

  async readAll(start) {
    const [keys, texts] = await ask(table => [table.getAllKeys(from(start)), table.getAll(from(start))] as const);
    return Object.fromEntries(keys.result.map((key, place) => [key, texts.result[place]]));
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
  keys: async start => (await store()).keys(start),
  readAll: async start => (await store()).readAll(start),
  update: async (key, change) => (await store()).update(key, change),
};
