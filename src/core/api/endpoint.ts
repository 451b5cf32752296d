import type { ServiceCall } from '../store/slice';
import { ApiService, type CallParameters, type OnFailure, type OnSuccess } from './ApiService';

/** A request that has not been sent yet. Calling it with the two callbacks sends it. */
export type Call<Reply> = (onSuccess: OnSuccess<Reply>, onFailure: OnFailure) => void;

export const get =
  <Reply = any>(path: string, parameters: CallParameters): Call<Reply> =>
  (onSuccess, onFailure) =>
    ApiService.get(path, parameters, onSuccess, onFailure);

export const post =
  <Reply = any>(path: string, parameters: CallParameters): Call<Reply> =>
  (onSuccess, onFailure) =>
    ApiService.post(path, parameters, onSuccess, onFailure);

/**
 * Turns a function that returns a request into a service call, which takes the same arguments and then the two
 * callbacks. For example, `getTeam: endpoint((id: string) => get<Team>('/v3/team', { id }))` is called as
 * `getTeam(id, onSuccess, onFailure)`.
 */
export const endpoint =
  <Args extends unknown[], Reply>(request: (...args: Args) => Call<Reply>): ServiceCall<Args, Reply> =>
  (...all) => {
    const [args, callbacks] = splitCall<Args, Reply>(all);
    request(...args)(...callbacks);
  };

/** Splits what a service call was called with into its own arguments and the two callbacks. */
export const splitCall = <Args extends unknown[], Reply>(all: unknown[]) =>
  [all.slice(0, -2) as Args, all.slice(-2) as [OnSuccess<Reply>, OnFailure]] as const;
