import type { ApiError } from './ApiError';
import type { OnFailure, OnSuccess } from './ApiService';

export type Call<Reply> = (onSuccess: OnSuccess<Reply>, onFailure: OnFailure) => void;

/** What was sent from each form without an answer, and how to find out whether it has arrived. */
const unanswered = new Map<string, { content: string; find: Call<any> }>();

/** Whoever changes what stands there sends something else. */
export const forgetUnanswered = (form: string) => unanswered.delete(form);

/**
 * Sends what would stand there twice if it was sent again. Where the answer is lost, it is sent again only if it has
 * not arrived: `find` gives the reply that is missing, or nothing.
 */
export function sendOnce<Reply>(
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
