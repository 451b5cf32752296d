import { Logger } from '@/core/Logger';
import { browserWindows } from '@/platform/browserWindows';
import { storedEntries } from '@/platform/storedEntries';
import { plainTexts } from '@/platform/storedTexts';

type Change<Entry> = (entry: Entry | undefined) => Entry | undefined;

/**
 * Entries that are stored on this device, each under a key of its own. A change takes effect at once, and is stored
 * soon after. If another browser window has changed the stored entry meanwhile, the change is repeated on that one.
 */
export class StoredMap<Entry> {
  /** The entries that this window has read or changed. */
  entries: Record<string, Entry> = {};
  /** The stored texts, as this window last read or wrote them. */
  private texts: Record<string, string> = {};
  private unsaved: Record<string, Change<Entry>[]> = {};
  private isAllRead = false;
  private migration?: Promise<void>;

  constructor(
    private readonly name: string,
    /** Returns undefined if a stored entry is too old or can't be used. */
    private readonly parseEntry: (stored: any) => Entry | undefined,
    private readonly migrateEntries: (stored: any) => Record<string, Entry>,
    private readonly save: () => void,
  ) {}

  get unsavedKeys(): string[] {
    return Object.keys(this.unsaved);
  }

  /**
   * Replaces an entry with what `change` returns. Undefined removes the entry, and the same object means that nothing
   * has changed. If `change` throws, the entry stays as it was.
   */
  change(key: string, change: Change<Entry>): void {
    const entry = change(this.entries[key]);
    if (entry && entry === this.entries[key]) return;
    this.set(key, entry);
    this.unsaved[key] = [...(this.unsaved[key] ?? []), change];
    this.save();
  }

  async read(key: string): Promise<void> {
    if (key in this.texts && !browserWindows.isStorageShared) return;
    await this.migrate();
    const text = await storedEntries.read(this.storageKeyOf(key)).catch(() => this.texts[key] ?? null);
    this.applyStored(key, text);
  }

  async readAll(): Promise<void> {
    if (this.isAllRead && !browserWindows.isStorageShared) return;
    await this.migrate();
    const stored = await storedEntries.readAll(this.storageKeyOf('')).catch(() => undefined);
    if (!stored) return;
    const keys = Object.keys(stored).map(this.keyOf);
    for (const key of new Set([...Object.keys(this.entries), ...keys])) {
      this.applyStored(key, stored[this.storageKeyOf(key)] ?? null);
      // A stored entry that can't be used is deleted.
      if (key in this.texts && !(key in this.entries)) this.change(key, entry => entry);
    }
    this.isAllRead = true;
  }

  /** Finds out which entries other windows have added or removed. This is much faster than reading all entries. */
  async readNew(): Promise<void> {
    if (!this.isAllRead) return this.readAll();
    if (!browserWindows.isStorageShared) return;
    const storageKeys = await storedEntries.keys(this.storageKeyOf('')).catch(() => undefined);
    if (!storageKeys) return;
    const stored = new Set(storageKeys.map(this.keyOf));
    for (const key of Object.keys(this.texts)) if (!stored.has(key)) this.applyStored(key, null);
    if (Object.keys(this.texts).length < stored.size) await this.readAll();
  }

  async write(key: string): Promise<void> {
    let text: string | null = null;
    let count = 0;
    await storedEntries.update(this.storageKeyOf(key), stored => {
      if (stored !== undefined) this.applyStored(key, stored);
      count = this.unsaved[key]?.length ?? 0;
      text = key in this.entries ? JSON.stringify(this.entries[key]) : null;
      // This window has never read the entry and can't read it now, so it must not delete it.
      const isUnknown = stored === undefined && text === null && !(key in this.texts);
      return isUnknown ? undefined : text;
    });
    this.rememberText(key, text);
    const rest = this.unsaved[key]?.slice(count);
    if (rest?.length) this.unsaved[key] = rest;
    else delete this.unsaved[key];
  }

  /** Removes an entry at once. If the device can't delete it, this throws, and the entry stays here, too. */
  async remove(key: string): Promise<void> {
    await storedEntries.update(this.storageKeyOf(key), stored => {
      if (stored === undefined) throw new Error("The stored entry can't be read");
      return null;
    });
    this.rememberText(key, null);
    this.stopSaving(key);
    this.set(key, undefined);
  }

  /** Gives up storing the changes of an entry. They stay in effect until the app is closed. */
  stopSaving(key: string): void {
    delete this.unsaved[key];
  }

  private storageKeyOf = (key: string) => `${this.name}/${key}`;
  private keyOf = (storageKey: string) => storageKey.slice(this.name.length + 1);

  private set(key: string, entry: Entry | undefined): void {
    if (entry) this.entries[key] = entry;
    else delete this.entries[key];
  }

  private rememberText(key: string, text: string | null): void {
    if (text === null) delete this.texts[key];
    else this.texts[key] = text;
  }

  private applyStored(key: string, stored: string | null): void {
    // While the browser's database can't be opened, an empty text stands for a removed entry.
    const text = stored || null;
    if (text === (this.texts[key] ?? null)) return;
    this.rememberText(key, text);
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
      // Keep the text under another key, so that the data isn't lost.
      plainTexts.setItem(`${this.name}_UNREADABLE`, text).catch(Logger.throw);
      return undefined;
    }
  }

  /** Older versions stored all entries in one text. */
  private migrate(): Promise<void> {
    this.migration ??= browserWindows
      .withLock(this.name, async () => {
        const text = await plainTexts.getItem(this.name);
        if (text === null) return;
        const unstored: [string, Entry][] = [];
        for (const [key, entry] of Object.entries(this.migrateEntries(this.parse(text) ?? {}))) {
          const write = storedEntries.update(this.storageKeyOf(key), stored => stored ?? JSON.stringify(entry));
          await write.catch(() => unstored.push([key, entry]));
        }
        await plainTexts.removeItem(this.name);
        // There was no room for these entries until the old text was removed.
        for (const [key, entry] of unstored) this.change(key, stored => stored ?? entry);
      })
      .catch(Logger.throw);
    return this.migration;
  }
}
