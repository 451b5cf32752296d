import { StoreManager } from '../store/StoreManager';
import type { ServiceCall } from '../store/slice';
import type { ApiError } from './ApiError';
import { splitCall } from './endpoint';

interface QueuedCall<Args, Data> {
  args: Args;
  /** The keys of the values that the call changes. Each key begins with the session's number. */
  keys: string[];
  isSent: boolean;
  /** The callbacks of this call and of those that it has replaced. */
  subscribers: { onSuccess: (data: Data) => void; onFailure: (error: ApiError) => void }[];
}

/**
 * Sends calls that change the same thing one after another, because a server may handle two simultaneous calls in
 * either order. Of the calls that wait, only the newest is sent, and its reply goes to the callers of the others, too.
 *
 * `keysOf` names what a call changes: calls without a common key don't wait for each other. `merge` combines two
 * waiting calls, if the newer one alone would leave out something of the earlier one.
 */
export function sequential<Args extends unknown[], Data>(
  call: ServiceCall<Args, Data>,
  keysOf: (...args: Args) => unknown[] = () => [''],
  merge: (earlier: Args, later: Args) => Args = (_earlier, later) => later,
): ServiceCall<Args, Data> {
  let queue: QueuedCall<Args, Data>[] = [];

  const send = (queuedCall: QueuedCall<Args, Data>) => {
    queuedCall.isSent = true;
    const end = (notify: (subscriber: (typeof queuedCall.subscribers)[number]) => void) => {
      queue = queue.filter(one => one !== queuedCall);
      sendNext();
      queuedCall.subscribers.forEach(notify);
    };
    call(
      ...queuedCall.args,
      data => end(({ onSuccess }) => onSuccess(data)),
      error => end(({ onFailure }) => onFailure(error)),
    );
  };
  const sendNext = () => {
    for (const [at, queuedCall] of queue.entries()) {
      const mustWait = queue.slice(0, at).some(({ keys }) => keys.some(key => queuedCall.keys.includes(key)));
      if (!queuedCall.isSent && !mustWait) send(queuedCall);
    }
  };

  return (...all) => {
    const [args, [onSuccess, onFailure]] = splitCall<Args, Data>(all);
    // Calls of an earlier session never get a reply. With the session's number in the keys, new calls don't wait for
    // them.
    const { number } = StoreManager.getStore().getState().session;
    const keys = keysOf(...args).map(key => `${number}-${key}`);
    const replaced = queue.filter(one => !one.isSent && one.keys.every(key => keys.includes(key)));
    const subscribers = [...replaced.flatMap(one => one.subscribers), { onSuccess, onFailure }];
    const joined = replaced.reduceRight((later, one) => merge(one.args, later), args);
    queue = [...queue.filter(one => !replaced.includes(one)), { args: joined, keys, isSent: false, subscribers }];
    sendNext();
  };
}
