import { defineBroadcast } from '@/core/store/broadcast';
import type { GameRef } from './gameKeys';
import type { GameEditScoreVm } from './gameRecord';

/** More or fewer calls of a game wait on this device than before, or one was refused. */
export const pendingCallsChanged = defineBroadcast<GameRef>(
  'waitingCallsChanged',
  'screens.offline.offlineGameHome.pendingTaskCountChange',
);

/** The server has told how a game on this device stands. Edits that it has yet to hear of are in there. */
export const gameUpdated = defineBroadcast<GameEditScoreVm>('gameArrived');
