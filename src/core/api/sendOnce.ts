import { StoreManager } from '../store/StoreManager';
import type { ApiError } from './ApiError';
import type { OnFailure, OnSuccess } from './ApiService';
import type { Call } from './endpoint';

/**
 * For each form, the last content of which the user doesn't know whether it has arrived.
 * - If its reply was lost, `find` is the search of the page that has sent it.
 * - If its reply came after the page had closed, there is no `find`. The next page then searches by itself, because it
 *   knows better what was there before.
 */
const unconfirmed = new Map<string, { content: string; find?: Call<any> }>();

/** Call this when the user changes a form. If they enter the same content again later, it is something new. */
export const forgetUnconfirmed = (form: string) => unconfirmed.delete(form);

/** The callbacks of each pending call. */
const inFlight = new Map<string, { onSuccess: OnSuccess; onFailure: OnFailure }[]>();
/** Contains the session's number: calls of an earlier session get no reply, so new calls must not wait for them. */
const callKeyOf = (form: string, content: string) =>
  JSON.stringify([StoreManager.getStore().getState().session.number, form, content]);

export const isInFlight = (form: string, content: string) => inFlight.has(callKeyOf(form, content));

/**
 * Sends something that must not be created twice, such as a message or a team.
 * - If the same content is still pending, for instance because the user has left the page and returned, it isn't sent
 *   again. This call gets the reply to the first one.
 * - If the last reply was lost, or came after the page had closed, `find` first checks whether the content has arrived.
 *   `find` returns the missing reply, or nothing if the content must be sent again.
 */
export function sendOnce<Reply>(
  form: string,
  content: string,
  send: Call<Reply>,
  find: Call<Reply | undefined>,
  onSuccess: OnSuccess<Reply>,
  onFailure: OnFailure,
): void {
  const callKey = callKeyOf(form, content);
  const others = inFlight.get(callKey);
  if (others) return void others.push({ onSuccess, onFailure });
  const subscribers = [{ onSuccess, onFailure }];
  inFlight.set(callKey, subscribers);

  const last = unconfirmed.get(form);
  const findUnconfirmed = last?.content === content ? (last.find ?? find) : undefined;
  const end = (notify: (subscriber: (typeof subscribers)[number]) => unknown) => {
    inFlight.delete(callKey);
    const isDelivered = subscribers.map(notify).some(result => result !== false);
    if (!isDelivered && unconfirmed.get(form)?.content !== content) unconfirmed.set(form, { content });
  };
  const succeed = (reply: Reply) => {
    unconfirmed.delete(form);
    end(({ onSuccess }) => onSuccess(reply));
  };
  const giveUp = (error: ApiError) => end(({ onFailure }) => onFailure(error));
  const fail = (error: ApiError) => {
    if (!error.isUnreachable) return giveUp(error);
    unconfirmed.set(form, { content, find: findUnconfirmed ?? find });
    find(
      reply => (reply ? succeed(reply) : giveUp(error)),
      () => giveUp(error),
    );
  };
  if (findUnconfirmed) findUnconfirmed(reply => (reply ? succeed(reply) : send(succeed, fail)), giveUp);
  else send(succeed, fail);
}
