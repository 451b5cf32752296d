/** How far the server's clock is ahead of this device's, in milliseconds. */
let clockOffset = 0;

/**
 * Corrects `clockOffset` if it doesn't fit the date of a reply. The server wrote that date between the request and now,
 * without milliseconds.
 */
export function syncServerTime(date: string | null, requestedAt: number): void {
  const writtenOn = Date.parse(date ?? '');
  if (writtenOn) clockOffset = Math.min(Math.max(clockOffset, writtenOn - Date.now()), writtenOn + 1000 - requestedAt);
}

/** The server's time. Use it for times that several devices share, because a device's own clock may be wrong. */
export const serverTime = (): number => Date.now() + clockOffset;
