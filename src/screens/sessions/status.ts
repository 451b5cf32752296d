/*
 * Turns a session's numeric status code into the label, ring share and colour that show it.
 */
import { AppColors } from '@/ui/styles';

const { webTies, webWin, webWarning, webLoss } = AppColors.brand;
const OPEN = { text: 'open', share: 0.25, color: webWin } as const;

/** How a session's ring shows its `statusCode`. */
const STATUSES = [
  { text: 'upcoming', share: 0.25, color: webTies },
  OPEN,
  { text: 'waitlist', share: 0.5, color: webWarning },
  { text: 'full', share: 1, color: webLoss },
  { text: 'closed', share: 1, color: webTies },
] as const;

/**
 * Each number is the index of its entry in `STATUSES`, so the two must keep the same order.
 */
export const SessionStatus = { Upcoming: 0, Open: 1, Waitlist: 2, Full: 3, Closed: 4 } as const;

/**
 * A code without an entry falls back to `OPEN`: 2 gives the waitlist entry, 7 gives the open one.
 */
export const statusOf = (code: number) => STATUSES[code] ?? OPEN;
