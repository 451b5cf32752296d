import { CLOCK_OFFSET_STORAGE_KEY } from '../AppValues';
import { StorageEngine } from '../storage/StorageEngine';

const stored = StorageEngine(CLOCK_OFFSET_STORAGE_KEY);
/** How far the server's clock is ahead of this device's, in milliseconds. Undefined until that is known. */
let clockOffset: number | undefined;

/** Reads the difference that an earlier run of the app has stored. It counts until a reply shows another one. */
export async function readClockOffset(): Promise<void> {
  const { offset } = await stored.load();
  clockOffset ??= offset;
}

/**
 * Corrects `clockOffset` if it doesn't fit the date of a reply. The server wrote that date between the request and now,
 * without milliseconds.
 */
export function syncServerTime(date: string | null, requestedAt: number): void {
  const writtenOn = Date.parse(date ?? '');
  if (!writtenOn) return;
  const offset = Math.min(Math.max(clockOffset ?? 0, writtenOn - Date.now()), writtenOn + 1000 - requestedAt);
  if (offset === clockOffset) return;
  clockOffset = offset;
  stored.save({ offset }).catch(() => {});
}

/** The server's time. Use it for times that several devices share, because a device's own clock may be wrong. */
export const serverTime = (): number => Date.now() + (clockOffset ?? 0);
