import { browserTabs } from './browserTabs';
import { type Entries, plainEntries } from './plainEntries';

const TABLE = 'entries';
const PATIENCE = 2000;

let opening: Promise<IDBDatabase> | undefined;
/** The next work opens it again. */
const forget = () => {
  opening = undefined;
};

function open(): Promise<IDBDatabase> {
  if (!opening) {
    opening = new Promise((resolve, reject) => {
      // At the start it may take its time; once it is lost, some browsers never answer.
      if (choosing) setTimeout(reject, PATIENCE, new Error('The database does not answer'));
      const request = indexedDB.open('offline', 1);
      request.onupgradeneeded = () => request.result.createObjectStore(TABLE);
      request.onerror = () => reject(request.error);
      request.onsuccess = () => {
        // The browser may close it while the app is in the background, or once the disk is full.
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
    // Safari names no reason when the disk is full.
    transaction.onabort = () => reject(transaction.error ?? new DOMException('No room', 'QuotaExceededError'));
    // What has begun by then never ends.
    database.addEventListener('close', fail);
    work(transaction.objectStore(TABLE));
  });
  return done.finally(() => database.removeEventListener('close', fail));
}

/** Resolves once everything that `work` asks for has been stored, for all windows alike. */
async function transact(mode: IDBTransactionMode, work: Work): Promise<void> {
  const opened = open();
  try {
    await run(await opened, mode, work);
  } catch {
    // A browser may lose the connection while the phone sleeps, whatever it says of it.
    if (opening === opened) forget();
    await run(await open(), mode, work);
  }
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
        else if (text !== undefined) table.put(text, key);
      };
    }),
};

const isGone = () => Promise.reject(new Error('The database is lost'));

/** What changes until the database opens again is taken over then; an empty text removes an entry. */
const lostDatabase: Entries = {
  read: isGone,
  keys: isGone,
  readAll: isGone,
  update: (key, change) =>
    plainEntries.update(key, () => {
      const text = change(undefined);
      return text === null ? '' : text;
    }),
};

/** As the page's own storage names them, which others use too. */
const isEntry = (key: string) => /^[A-Z_]+\//.test(key);

/** What was entered while the database could not be opened. */
const takeOver = () =>
  browserTabs.withLock('entries', async () => {
    for (const key of (await plainEntries.keys('')).filter(isEntry)) {
      const text = await plainEntries.read(key);
      await inDatabase.update(key, () => text || null);
      await plainEntries.update(key, now => (now === text ? null : undefined));
    }
  });

/**
 * Some private windows have no database, and it may fail to open; there the page's own storage does, which windows see
 * each other change late.
 */
async function choose(): Promise<Entries> {
  try {
    await open();
  } catch {
    return plainEntries;
  }
  await takeOver().catch(() => {}); // the next start tries it again
  return inDatabase;
}

let choosing: Promise<Entries> | undefined;
const store = () => {
  choosing ??= choose();
  return choosing;
};

/** Some browsers open it again soon, some only once the page is loaded anew. */
function lose(): Entries {
  choosing = Promise.resolve(lostDatabase);
  setTimeout(async () => {
    const isBack = await open().then(Boolean, () => false);
    if (isBack) choosing = takeOver().then(() => inDatabase, lose);
    else lose();
  }, 5000);
  return lostDatabase;
}

/** What was asked before the database was lost may be older than what has been entered since. */
async function answerOf<Answer>(question: (entries: Entries) => Promise<Answer>): Promise<Answer> {
  const chosen = store();
  const answer = await question(await chosen);
  return choosing === chosen ? answer : isGone();
}

/** The plain storage of a browser holds little, and windows see each other's changes late: a database does better. */
export const storedEntries: Entries = {
  read: key => answerOf(entries => entries.read(key)),
  keys: start => answerOf(entries => entries.keys(start)),
  readAll: start => answerOf(entries => entries.readAll(start)),
  async update(key, change) {
    const chosen = store();
    const entries = await chosen;
    try {
      await entries.update(key, change);
    } catch (fault) {
      const isFull = (fault as Error | null)?.name === 'QuotaExceededError';
      if (entries !== inDatabase || isFull) throw fault;
      if (choosing === chosen) lose();
      await storedEntries.update(key, change);
    }
  },
};
