import { browserWindows } from './browserWindows';
import { isStorageKept } from './localStorage';
import { type Entries, plainEntries } from './plainEntries';

const TABLE = 'entries';
const OPEN_TIMEOUT = 2000;

let opening: Promise<IDBDatabase> | undefined;
/** The next transaction opens the database again. */
const forget = () => {
  opening = undefined;
};

function open(): Promise<IDBDatabase> {
  if (!opening) {
    opening = new Promise((resolve, reject) => {
      // No timeout at the start, when opening may be slow. Later, if the database was lost, some browsers never reply.
      if (choosing) setTimeout(reject, OPEN_TIMEOUT, new Error('The database does not answer'));
      const request = indexedDB.open('offline', 1);
      request.onupgradeneeded = () => request.result.createObjectStore(TABLE);
      request.onerror = () => reject(request.error);
      request.onsuccess = () => {
        // The browser may close the database while the app is in the background, or when the disk is full.
        request.result.onclose = forget;
        resolve(request.result);
      };
    });
    opening.catch(forget);
  }
  return opening;
}

type Work = (table: IDBObjectStore) => void;

function run(database: IDBDatabase, mode: IDBTransactionMode, work: Work): Promise<void> {
  let fail!: () => void;
  const done = new Promise<void>((resolve, reject) => {
    const transaction = database.transaction(TABLE, mode);
    fail = () => reject(transaction.error);
    transaction.oncomplete = () => resolve();
    // In Safari, `error` is null when the disk is full.
    transaction.onabort = () => reject(transaction.error ?? new DOMException('No room', 'QuotaExceededError'));
    // A transaction that is running when the database closes would never end.
    database.addEventListener('close', fail);
    work(transaction.objectStore(TABLE));
  });
  return done.finally(() => database.removeEventListener('close', fail));
}

/** Runs `work` in a transaction. Resolves when all changes are stored, so that other windows see them too. */
async function transact(mode: IDBTransactionMode, work: Work): Promise<void> {
  const opened = open();
  try {
    await run(await opened, mode, work);
  } catch {
    // Some browsers lose the connection while the phone sleeps, and report various errors. Try once with a new
    // connection.
    if (opening === opened) forget();
    await run(await open(), mode, work);
  }
}

async function readDatabase<Answer>(read: (table: IDBObjectStore) => Answer): Promise<Answer> {
  let answer!: Answer;
  await transact('readonly', table => {
    answer = read(table);
  });
  return answer;
}

const from = (start: string) => IDBKeyRange.bound(start, `${start}\uffff`);

const inDatabase: Entries = {
  read: async key => (await readDatabase(table => table.get(key))).result ?? null,

  keys: async start => (await readDatabase(table => table.getAllKeys(from(start)))).result as string[],

  async readAll(start) {
    const [keys, texts] = await readDatabase(
      table => [table.getAllKeys(from(start)), table.getAll(from(start))] as const,
    );
    return Object.fromEntries(keys.result.map((key, place) => [key, texts.result[place]]));
  },

  update: (key, change) =>
    transact('readwrite', table => {
      const request = table.get(key);
      request.onsuccess = () => {
        const text = change(request.result ?? null);
        if (text === null) table.delete(key);
        else if (text !== undefined) table.put(text, key);
      };
    }),
};

/** Refuses changes that would be lost when the page closes, so that the app can warn the user. */
const inLocalStorage: Entries = {
  ...plainEntries,
  update: async (key, change) => {
    if (!isStorageKept()) throw new Error('The browser stores nothing');
    await plainEntries.update(key, change);
  },
};

const rejectAsLost = () => Promise.reject(new Error('The database is lost'));

/**
 * Used after the database was lost. Changes go to `localStorage`, and `moveToDatabase` moves them later.
 * There, an empty text means that the entry was removed.
 */
const lostDatabase: Entries = {
  read: rejectAsLost,
  keys: rejectAsLost,
  readAll: rejectAsLost,
  update: (key, change) =>
    inLocalStorage.update(key, () => {
      const text = change(undefined);
      return text === null ? '' : text;
    }),
};

/** Returns false for texts that other modules store in `localStorage`. */
const isEntry = (key: string) => /^[A-Z_]+\//.test(key);

/** Moves entries into the database that were stored in `localStorage` while the database could not be opened. */
const moveToDatabase = () =>
  browserWindows.withLock('entries', async () => {
    for (const key of (await plainEntries.keys('')).filter(isEntry)) {
      const text = await plainEntries.read(key);
      await inDatabase.update(key, () => text || null);
      await plainEntries.update(key, now => (now === text ? null : undefined));
    }
  });

/**
 * Without a database, as in some private windows, entries are stored in `localStorage`. Other windows may see changes
 * there late.
 */
async function choose(): Promise<Entries> {
  try {
    await open();
  } catch {
    return inLocalStorage;
  }
  await moveToDatabase().catch(() => {}); // the next start tries again
  return inDatabase;
}

let choosing: Promise<Entries> | undefined;
const store = () => {
  choosing ??= choose();
  return choosing;
};

/** Tries every 5 seconds to open the database again. Some browsers can't do that until the page is reloaded. */
function reopenLater(): Entries {
  choosing = Promise.resolve(lostDatabase);
  setTimeout(async () => {
    const isBack = await open().then(Boolean, () => false);
    if (isBack) choosing = moveToDatabase().then(() => inDatabase, reopenLater);
    else reopenLater();
  }, 5000);
  return lostDatabase;
}

/** Rejects if the database was lost in the meantime, because the answer may be older than the newest changes. */
async function readStore<Answer>(read: (entries: Entries) => Promise<Answer>): Promise<Answer> {
  const chosen = store();
  const answer = await read(await chosen);
  return choosing === chosen ? answer : rejectAsLost();
}

/** Uses a database, because `localStorage` holds little, and windows see each other's changes there late. */
export const storedEntries: Entries = {
  read: key => readStore(entries => entries.read(key)),
  keys: start => readStore(entries => entries.keys(start)),
  readAll: start => readStore(entries => entries.readAll(start)),
  async update(key, change) {
    const chosen = store();
    const entries = await chosen;
    try {
      await entries.update(key, change);
    } catch (fault) {
      const isFull = (fault as Error | null)?.name === 'QuotaExceededError';
      if (entries !== inDatabase || isFull) throw fault;
      if (choosing === chosen) reopenLater();
      await storedEntries.update(key, change);
    }
  },
};
