import { Logger } from '@/core/Logger';
import { browserTabs } from '@/platform/browserTabs';
import { storedEntries } from '@/platform/storedEntries';
import { plainTexts } from '@/platform/storedTexts';

type Change<Entry> = (entry: Entry | undefined) => Entry | undefined;

/**
 * Entries that are kept on this device, each by itself. A change counts here at once and is stored soon. Where another
 * window of the browser has stored its own meanwhile, the change is made again on that.
 */
export class StoredMap<Entry> {
  /** Those that have been read or changed here. */
  entries: Record<string, Entry> = {};
  /** As they were stored when they were last read or written here. */
  private texts: Record<string, string> = {};
  private unsaved: Record<string, Change<Entry>[]> = {};
  private isAllRead = false;
  private migration?: Promise<void>;

  constructor(
    private readonly name: string,
    /** What has grown too old or makes no sense counts as none. */
    private readonly parseEntry: (stored: any) => Entry | undefined,
    private readonly migrateEntries: (stored: any) => Record<string, Entry>,
    private readonly save: () => void,
  ) {}

  get unsavedKeys(): string[] {
    return Object.keys(this.unsaved);
  }

  /**
   * What `change` returns takes the entry's place; undefined removes it, and the very same entry needs no storing. What
   * it throws leaves the entry as it was.
   */
  change(key: string, change: Change<Entry>): void {
    const entry = change(this.entries[key]);
    if (entry && entry === this.entries[key]) return;
    this.set(key, entry);
    this.unsaved[key] = [...(this.unsaved[key] ?? []), change];
    this.save();
  }

  async read(key: string): Promise<void> {
    if (key in this.texts && !browserTabs.isStorageShared) return;
    await this.migrate();
    const text = await storedEntries.read(this.storageKeyOf(key)).catch(() => this.texts[key] ?? null);
    this.take(key, text);
  }

  async readAll(): Promise<void> {
    if (this.isAllRead && !browserTabs.isStorageShared) return;
    await this.migrate();
    const stored = await storedEntries.readAll(this.storageKeyOf('')).catch(() => undefined);
    if (!stored) return;
    const keys = Object.keys(stored).map(this.keyOf);
    for (const key of new Set([...Object.keys(this.entries), ...keys])) {
      this.take(key, stored[this.storageKeyOf(key)] ?? null);
      // What can't be used leaves the device.
      if (key in this.texts && !(key in this.entries)) this.change(key, entry => entry);
    }
    this.isAllRead = true;
  }

  /** Notices which entries other windows have added or removed. Reading all of them again takes much longer. */
  async readNew(): Promise<void> {
    if (!this.isAllRead) return this.readAll();
    if (!browserTabs.isStorageShared) return;
    const places = await storedEntries.keys(this.storageKeyOf('')).catch(() => undefined);
    if (!places) return;
    const stored = new Set(places.map(this.keyOf));
    for (const key of Object.keys(this.texts)) if (!stored.has(key)) this.take(key, null);
    if (Object.keys(this.texts).length < stored.size) await this.readAll();
  }

  async write(key: string): Promise<void> {
    let text: string | null = null;
    let count = 0;
    await storedEntries.update(this.storageKeyOf(key), stored => {
      if (stored !== undefined) this.take(key, stored);
      count = this.unsaved[key]?.length ?? 0;
      text = key in this.entries ? JSON.stringify(this.entries[key]) : null;
      // What was never read here, and can't be now, stays as it is.
      const isUnknown = stored === undefined && text === null && !(key in this.texts);
      return isUnknown ? undefined : text;
    });
    this.keep(key, text);
    const rest = this.unsaved[key]?.slice(count);
    if (rest?.length) this.unsaved[key] = rest;
    else delete this.unsaved[key];
  }

  /** An entry that the device can't let go of stays here too. */
  async remove(key: string): Promise<void> {
    await storedEntries.update(this.storageKeyOf(key), stored => {
      if (stored === undefined) throw new Error('Nobody can say what is stored');
      return null;
    });
    this.keep(key, null);
    this.stopSaving(key);
    this.set(key, undefined);
  }

  /** Gives up storing an entry: it counts as long as the app is open. */
  stopSaving(key: string): void {
    delete this.unsaved[key];
  }

  private storageKeyOf = (key: string) => `${this.name}/${key}`;
  private keyOf = (place: string) => place.slice(this.name.length + 1);

  private set(key: string, entry: Entry | undefined): void {
    if (entry) this.entries[key] = entry;
    else delete this.entries[key];
  }

  private keep(key: string, text: string | null): void {
    if (text === null) delete this.texts[key];
    else this.texts[key] = text;
  }

  private take(key: string, stored: string | null): void {
    // An empty text removes an entry from a database that can't be opened yet.
    const text = stored || null;
    if (text === (this.texts[key] ?? null)) return;
    this.keep(key, text);
    let entry = text === null ? undefined : this.parseEntry(this.parse(text));
    for (const change of this.unsaved[key] ?? []) {
      Logger.guard(() => {
        entry = change(entry);
      });
    }
    this.set(key, entry);
  }

  private parse(text: string): any {
    try {
      return JSON.parse(text);
    } catch (fault) {
      Logger.throw(fault);
      // Whoever looks for what was lost finds it there.
      plainTexts.setItem(`${this.name}_UNREADABLE`, text).catch(Logger.throw);
      return undefined;
    }
  }

  /** Older versions kept all entries in one text. */
  private migrate(): Promise<void> {
    this.migration ??= browserTabs
      .withLock(this.name, async () => {
        const text = await plainTexts.getItem(this.name);
        if (text === null) return;
        const unstored: [string, Entry][] = [];
        for (const [key, entry] of Object.entries(this.migrateEntries(this.parse(text) ?? {}))) {
          const write = storedEntries.update(this.storageKeyOf(key), stored => stored ?? JSON.stringify(entry));
          await write.catch(() => unstored.push([key, entry]));
        }
        await plainTexts.removeItem(this.name);
        // Beside the old text there was no room for them.
        for (const [key, entry] of unstored) this.change(key, stored => stored ?? entry);
      })
      .catch(Logger.throw);
    return this.migration;
  }
}
