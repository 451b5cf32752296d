import { StoreManager } from '../store/StoreManager';
import type { ServiceCall } from '../store/slice';
import type { ApiError } from './ApiError';

interface QueuedCall<Args, Data> {
  args: Args;
  /** What the call sets, under the session that sends it. */
  keys: string[];
  isSent: boolean;
  /** Who hears how it ends. */
  subscribers: { onSuccess: (data: Data) => void; onFailure: (error: ApiError) => void }[];
}

/**
 * Calls that set the same thing go out one at a time, as a server may take two that come at once in either order. Of
 * those that wait only the newest goes out, and answers for the others. `keysOf` names what a call sets, where that
 * differs: calls about different things don't wait for each other. `join` makes one of two that wait, where the newer
 * one alone would not say everything.
 */
export function sequential<Args extends unknown[], Data>(
  call: ServiceCall<Args, Data>,
  keysOf: (...args: Args) => unknown[] = () => [''],
  merge: (earlier: Args, later: Args) => Args = (_earlier, later) => later,
): ServiceCall<Args, Data> {
  let queue: QueuedCall<Args, Data>[] = [];

  const send = (turn: QueuedCall<Args, Data>) => {
    turn.isSent = true;
    const end = (tell: (hearer: (typeof turn.subscribers)[number]) => void) => {
      queue = queue.filter(one => one !== turn);
      sendNext();
      turn.subscribers.forEach(tell);
    };
    call(
      ...turn.args,
      data => end(({ onSuccess }) => onSuccess(data)),
      error => end(({ onFailure }) => onFailure(error)),
    );
  };
  const sendNext = () => {
    for (const [at, turn] of queue.entries()) {
      const mustWait = queue.slice(0, at).some(({ keys }) => keys.some(thing => turn.keys.includes(thing)));
      if (!turn.isSent && !mustWait) send(turn);
    }
  };

  return (...all) => {
    const args = all.slice(0, -2) as unknown as Args;
    const [onSuccess, onFailure] = all.slice(-2) as [(data: Data) => void, (error: ApiError) => void];
    // The answer to a call of an earlier session never comes.
    const { number } = StoreManager.getStore().getState().session;
    const keys = keysOf(...args).map(thing => `${number}-${thing}`);
    const replaced = queue.filter(one => !one.isSent && one.keys.every(thing => keys.includes(thing)));
    const subscribers = [...replaced.flatMap(one => one.subscribers), { onSuccess, onFailure }];
    const joined = replaced.reduceRight((later, one) => merge(one.args, later), args);
    queue = [...queue.filter(one => !replaced.includes(one)), { args: joined, keys, isSent: false, subscribers }];
    sendNext();
  };
}
