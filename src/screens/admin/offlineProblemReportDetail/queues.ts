import { BACKGROUND_TASK_QUEUE_TYPE } from '@/core/AppValues';
import type { BackgroundTask } from '@/offline/storedRecords';

/** A call in a report. Any field may be missing. */
export type ReportedTask = Partial<BackgroundTask>;
/** The pending calls of the member's device, by the key of their queue, in the order in which they must be sent. */
export type ReportedQueues = Record<string, ReportedTask[]>;

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** Returns null if the text can't be read. An entry without a `queueList` counts as a single call. */
export function readQueues(json: string): ReportedQueues | null {
  try {
    const queues = Object.entries(JSON.parse(json) ?? {}).filter(([, queue]) => isRecord(queue));
    return Object.fromEntries(
      queues.map(([key, queue]: [string, any]) => [key, [queue.queueList ?? queue].flat().filter(isRecord)]),
    );
  } catch {
    return null;
  }
}

const keepTasks = (queues: ReportedQueues, isKept: (task: ReportedTask) => boolean): ReportedQueues =>
  Object.fromEntries(Object.entries(queues).map(([key, tasks]) => [key, tasks.filter(isKept)]));

export const withoutTask = (queues: ReportedQueues, task: ReportedTask) => keepTasks(queues, other => other !== task);

export const withoutGame = (queues: ReportedQueues, gameId: string, gameType: number) =>
  keepTasks(
    queues,
    task =>
      task.taskQueueType !== BACKGROUND_TASK_QUEUE_TYPE.GAME ||
      `${task.gameId}` !== gameId ||
      `${task.gameType}` !== `${gameType}`,
  );

/** Returns the calls that add points to the same game as this call. If this call adds points, it is one of them. */
export const pointCallsOfSameGame = (queues: ReportedQueues, { key, userId }: ReportedTask): ReportedTask[] =>
  Object.values(queues)
    .flat()
    .filter(task => task.key === key && task.userId === userId && task.data?.scoresBefore);
