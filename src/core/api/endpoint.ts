import type { ServiceCall } from '../store/slice';
import { ApiService, type OnFailure, type OnSuccess } from './ApiService';

/** A request that has not been sent yet. Calling it with the two callbacks sends it. */
export type Call<Reply> = (onSuccess: OnSuccess<Reply>, onFailure: OnFailure) => void;

type Parameters = Record<string, unknown> | null | undefined;

export const get =
  <Reply = any>(path: string, parameters: Parameters): Call<Reply> =>
  (onSuccess, onFailure) =>
    ApiService.get(path, parameters, onSuccess, onFailure);

export const post =
  <Reply = any>(path: string, parameters: Parameters): Call<Reply> =>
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
    const args = all.slice(0, -2) as unknown as Args;
    const [onSuccess, onFailure] = all.slice(-2) as [OnSuccess<Reply>, OnFailure];
    request(...args)(onSuccess, onFailure);
  };
