import { news } from '@/core/store/news';
import type { NamedGame } from './gameKeys';
import type { GameEditScoreVm } from './gameRecord';

/** More or fewer calls of a game wait on this device than before, or one was refused. */
export const waitingCallsChanged = news<NamedGame>(
  'waitingCallsChanged',
  'screens.offline.offlineGameHome.pendingTaskCountChange',
);

/** The server has told how a game on this device stands. Edits that it has yet to hear of are in there. */
export const gameArrived = news<GameEditScoreVm>('gameArrived');
