import { SessionValues } from '@/core/session/SessionValues';
import { isSameId } from '@/core/utils';
import { type GameId, type GameType, taskKey } from './gameKeys';
import { pendingCalls } from './offlineData';
import type { BackgroundTask } from './storedRecords';

/** A waiting call under the key by which it is stored. */
export type PendingCall = [key: string, task: BackgroundTask];

/** The oldest first. */
export const listPendingCalls = (matches: (task: BackgroundTask) => boolean = () => true): PendingCall[] =>
  Object.entries(pendingCalls.entries)
    .filter(([, task]) => matches(task))
    .sort(([one], [other]) => (one < other ? -1 : 1));

/** The calls of a game that wait, the oldest first. */
export function callsOfGame(gameId: GameId, gameType: GameType): BackgroundTask[] {
  const key = taskKey(gameId, gameType);
  return listPendingCalls(task => task.key === key).map(([, task]) => task);
}

/** Whether a call waits for another member than the one who is signed in: nobody's edits go out under another name. */
export const isOfOtherUser = ({ userId }: { userId?: string }): boolean =>
  userId !== undefined && !isSameId(userId, SessionValues.get('userId'));

/** What somebody else has entered is given up by administrators only. */
export const canDiscard = (task: BackgroundTask): boolean =>
  !isOfOtherUser(task) || !!SessionValues.get('isAdminInAnyNetwork');
