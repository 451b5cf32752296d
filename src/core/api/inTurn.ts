import { StoreManager } from '../store/StoreManager';
import type { ServiceCall } from '../store/slice';
import type { ApiError } from './ApiError';

interface Turn<Args, Data> {
  args: Args;
  /** What the call sets, under the session that sends it. */
  things: string[];
  isSent: boolean;
  /** Who hears how it ends. */
  hearers: { onSuccess: (data: Data) => void; onFailure: (error: ApiError) => void }[];
}

/**
 * Calls that set the same thing go out one at a time, as a server may take two that come at once in either order. Of
 * those that wait only the newest goes out, and answers for the others. `thingsOf` names what a call sets, where that
 * differs: calls about different things don't wait for each other. `join` makes one of two that wait, where the newer
 * one alone would not say everything.
 */
export function inTurn<Args extends unknown[], Data>(
  call: ServiceCall<Args, Data>,
  thingsOf: (...args: Args) => unknown[] = () => [''],
  join: (earlier: Args, later: Args) => Args = (_earlier, later) => later,
): ServiceCall<Args, Data> {
  let turns: Turn<Args, Data>[] = [];

  const send = (turn: Turn<Args, Data>) => {
    turn.isSent = true;
    const end = (tell: (hearer: (typeof turn.hearers)[number]) => void) => {
      turns = turns.filter(one => one !== turn);
      sendNext();
      turn.hearers.forEach(tell);
    };
    call(
      ...turn.args,
      data => end(({ onSuccess }) => onSuccess(data)),
      error => end(({ onFailure }) => onFailure(error)),
    );
  };
  const sendNext = () => {
    for (const [at, turn] of turns.entries()) {
      const mustWait = turns.slice(0, at).some(({ things }) => things.some(thing => turn.things.includes(thing)));
      if (!turn.isSent && !mustWait) send(turn);
    }
  };

  return (...all) => {
    const args = all.slice(0, -2) as unknown as Args;
    const [onSuccess, onFailure] = all.slice(-2) as [(data: Data) => void, (error: ApiError) => void];
    // The answer to a call of an earlier session never comes.
    const { number } = StoreManager.getStore().getState().session;
    const things = thingsOf(...args).map(thing => `${number}-${thing}`);
    const replaced = turns.filter(one => !one.isSent && one.things.every(thing => things.includes(thing)));
    const hearers = [...replaced.flatMap(one => one.hearers), { onSuccess, onFailure }];
    const joined = replaced.reduceRight((later, one) => join(one.args, later), args);
    turns = [...turns.filter(one => !replaced.includes(one)), { args: joined, things, isSent: false, hearers }];
    sendNext();
  };
}
