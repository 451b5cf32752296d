import { StoreManager } from '../store/StoreManager';
import type { ApiError } from './ApiError';
import type { OnFailure, OnSuccess } from './ApiService';

export type Call<Reply> = (onSuccess: OnSuccess<Reply>, onFailure: OnFailure) => void;

/** What was sent from each form without an answer, and how to find out whether it has arrived. */
const unanswered = new Map<string, { content: string; find: Call<any> }>();

/** Whoever changes what stands there sends something else. */
export const forgetUnanswered = (form: string) => unanswered.delete(form);

/** Who hears of what is on its way. */
const underWay = new Map<string, { onSuccess: OnSuccess; onFailure: OnFailure }[]>();
/** The answer to a call of an earlier session never comes. */
const nameOf = (form: string, content: string) =>
  JSON.stringify([StoreManager.getStore().getState().session.number, form, content]);

export const isUnderWay = (form: string, content: string) => underWay.has(nameOf(form, content));

/**
 * Sends what would stand there twice if it was sent again. Whoever does so while the first one is on its way, such as
 * after leaving its page, hears how that one ends. Where the answer is lost, it is sent again only if it has not
 * arrived: `find` gives the reply that is missing, or nothing.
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
  const hearers = underWay.get(name) ?? [];
  hearers.push({ onSuccess, onFailure });
  if (hearers.length > 1) return;
  underWay.set(name, hearers);
  const end = (tell: (hearer: (typeof hearers)[number]) => void) => {
    underWay.delete(name);
    hearers.forEach(tell);
  };
  sendUnlessArrived(
    form,
    content,
    send,
    find,
    reply => end(hearer => hearer.onSuccess(reply)),
    error => end(hearer => hearer.onFailure(error)),
  );
}

function sendUnlessArrived<Reply>(
  form: string,
  content: string,
  send: Call<Reply>,
  find: Call<Reply | undefined>,
  onSuccess: OnSuccess<Reply>,
  onFailure: OnFailure,
): void {
  const last = unanswered.get(form);
  const findLast = last?.content === content ? last.find : undefined;
  const succeed = (reply: Reply) => {
    unanswered.delete(form);
    onSuccess(reply);
  };
  const fail = (error: ApiError) => {
    const giveUp = () => onFailure(error);
    if (!error.isUnreachable) return giveUp();
    unanswered.set(form, { content, find: findLast ?? find });
    find(reply => (reply ? succeed(reply) : giveUp()), giveUp);
  };
  if (findLast) findLast(reply => (reply ? succeed(reply) : send(succeed, fail)), onFailure);
  else send(succeed, fail);
}
