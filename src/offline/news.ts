import { news } from '@/core/store/news';
import type { NamedGame } from './gameKeys';

/** More or fewer calls of a game wait on this device than before. */
export const waitingCallsChanged = news<NamedGame>('waitingCallsChanged');

/** Other games are on this device now. */
export const gamesDownloaded = news<null>('gamesDownloaded');
