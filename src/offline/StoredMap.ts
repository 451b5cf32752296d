import { Logger } from '@/core/Logger';
import { plainTexts } from '@/platform/storedTexts';
import { windows } from '@/platform/windows';

type Entries<Entry> = Record<string, Entry>;

/**
 * A map that is kept on this device. A change counts at once and is stored soon. Where another window of the browser
 * has stored its own meanwhile, the change is made again on that, so it has to find what it changes by itself.
 */
export class StoredMap<Entry> {
  entries: Entries<Entry> = {};
  private unsaved: ((entries: Entries<Entry>) => unknown)[] = [];
  /** As it was stored when it was last read or written here. */
  private text?: string | null;

  constructor(
    private readonly key: string,
    private readonly entriesOf: (stored: any) => Entries<Entry>,
    private readonly save: () => void,
  ) {}

  get isChanged(): boolean {
    return this.unsaved.length > 0;
  }

  /** What `change` throws leaves the map as it was. */
  change<Result>(change: (entries: Entries<Entry>) => Result): Result {
    const result = change(this.entries);
    this.unsaved.push(change);
    this.save();
    return result;
  }

  async read(): Promise<void> {
    if (this.text !== undefined && !windows.areMany) return;
    const text = await plainTexts.getItem(this.key).catch(() => this.text ?? null);
    if (text === this.text) return;
    this.text = text;
    this.entries = text ? await this.parse(text) : {};
    for (const change of this.unsaved) Logger.guard(() => change(this.entries));
  }

  private async parse(text: string): Promise<Entries<Entry>> {
    try {
      return this.entriesOf(JSON.parse(text) ?? {});
    } catch (fault) {
      Logger.throw(fault);
      // Whoever looks for what was lost finds it there.
      await plainTexts.setItem(`${this.key}_UNREADABLE`, text).catch(Logger.throw);
      return {};
    }
  }

  async write(): Promise<void> {
    const { length } = this.unsaved;
    const text = JSON.stringify(this.entries);
    await plainTexts.setItem(this.key, text);
    this.text = text;
    this.unsaved.splice(0, length);
  }
}
