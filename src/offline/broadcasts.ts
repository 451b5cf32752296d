import { defineBroadcast } from '@/core/store/broadcast';
import type { GameRef } from './gameKeys';
import type { GameEditScoreVm } from './gameRecord';

/** A game has more or fewer pending calls than before, or one of them has failed. */
export const pendingCallsChanged = defineBroadcast<GameRef>(
  'pendingCallsChanged',
  'screens.offline.offlineGameHome.pendingTaskCountChange',
);

/** The newest state of a game on this device, with its pending edits. */
export const gameUpdated = defineBroadcast<GameEditScoreVm>('gameUpdated');
