import { SessionValues } from '@/core/session/SessionValues';
import { isSameId } from '@/core/utils';
import { type GameId, type GameType, taskKey } from './gameKeys';
import { pendingCalls } from './offlineData';
import type { BackgroundTask } from './storedRecords';

/** A pending call, with the key under which it is stored. */
export type PendingCall = [key: string, task: BackgroundTask];

/** Returns the pending calls, the oldest first. */
export const listPendingCalls = (matches: (task: BackgroundTask) => boolean = () => true): PendingCall[] =>
  Object.entries(pendingCalls.entries)
    .filter(([, task]) => matches(task))
    .sort(([one], [other]) => (one < other ? -1 : 1));

/** Returns the pending calls of a game, the oldest first. */
export function callsOfGame(gameId: GameId, gameType: GameType): BackgroundTask[] {
  const key = taskKey(gameId, gameType);
  return listPendingCalls(task => task.key === key).map(([, task]) => task);
}

/** Whether a call belongs to another member. It waits for that member, because it must not be sent by anybody else. */
export const isOfOtherUser = ({ userId }: { userId?: string }): boolean =>
  userId !== undefined && !isSameId(userId, SessionValues.get('userId'));

/** Only administrators may drop the calls of other members. */
export const canDiscard = (task: BackgroundTask): boolean =>
  !isOfOtherUser(task) || !!SessionValues.get('isAdminInAnyNetwork');
