import { StoreManager } from '../store/StoreManager';
import type { ApiError } from './ApiError';
import type { OnFailure, OnSuccess } from './ApiService';
import type { Call } from './endpoint';

/**
 * What was sent from each form without an answer, and how to find out whether it has arrived. Where there was an answer
 * that no open page has heard, whoever sends it again knows better what was there before.
 */
const unanswered = new Map<string, { content: string; find?: Call<any> }>();

/** Whoever changes what stands there sends something else. */
export const forgetUnanswered = (form: string) => unanswered.delete(form);

/** Who hears of what is on its way. */
const inFlight = new Map<string, { onSuccess: OnSuccess; onFailure: OnFailure }[]>();
/** The answer to a call of an earlier session never comes. */
const nameOf = (form: string, content: string) =>
  JSON.stringify([StoreManager.getStore().getState().session.number, form, content]);

export const isInFlight = (form: string, content: string) => inFlight.has(nameOf(form, content));

/**
 * Sends what would stand there twice if it was sent again. Whoever does so while the first one is on its way, such as
 * after leaving its page, hears how that one ends. Where the answer is lost, or came after the page had closed, it is
 * sent again only if it has not arrived: `find` gives the reply that is missing, or nothing.
 */
export function sendOnce<Reply>(
  form: string,
  content: string,
  send: Call<Reply>,
  find: Call<Reply | undefined>,
  onSuccess: OnSuccess<Reply>,
  onFailure: OnFailure,
): void {
  const name = nameOf(form, content);
  const others = inFlight.get(name);
  if (others) return void others.push({ onSuccess, onFailure });
  const subscribers = [{ onSuccess, onFailure }];
  inFlight.set(name, subscribers);

  const last = unanswered.get(form);
  const findLast = last?.content === content ? (last.find ?? find) : undefined;
  const end = (tell: (hearer: (typeof subscribers)[number]) => unknown) => {
    inFlight.delete(name);
    const isHeard = subscribers.map(tell).some(heard => heard !== false);
    if (!isHeard && unanswered.get(form)?.content !== content) unanswered.set(form, { content });
  };
  const succeed = (reply: Reply) => {
    unanswered.delete(form);
    end(({ onSuccess }) => onSuccess(reply));
  };
  const giveUp = (error: ApiError) => end(({ onFailure }) => onFailure(error));
  const fail = (error: ApiError) => {
    if (!error.isUnreachable) return giveUp(error);
    unanswered.set(form, { content, find: findLast ?? find });
    find(
      reply => (reply ? succeed(reply) : giveUp(error)),
      () => giveUp(error),
    );
  };
  if (findLast) findLast(reply => (reply ? succeed(reply) : send(succeed, fail)), giveUp);
  else send(succeed, fail);
}
