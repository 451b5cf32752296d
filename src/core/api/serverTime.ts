/** How far the server's clock is ahead of this device's, in milliseconds. */
let lead = 0;

/** An answer says to the second when it was written, which was after it was asked for and before it is read. */
export function syncServerTime(date: string | null, requestedAt: number): void {
  const writtenOn = Date.parse(date ?? '');
  if (writtenOn) lead = Math.min(Math.max(lead, writtenOn - Date.now()), writtenOn + 1000 - requestedAt);
}

/** The time that all devices agree on, whatever their own clocks say. */
export const serverTime = (): number => Date.now() + lead;
