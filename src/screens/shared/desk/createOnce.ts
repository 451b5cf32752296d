import { CODES } from '@/core/AppConstants';
import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { type Call, sendOnce } from '@/core/api/sendOnce';
import type { ServiceCall } from '@/core/store/slice';

/** Creates an account and checks its owner in; where the answer was lost, whoever has the account is just checked in. */
export const createOnce =
  <Args extends unknown[], Reply>(
    create: ServiceCall<Args, Reply>,
    checkIn: ServiceCall<Args, Reply>,
  ): ServiceCall<Args, Reply> =>
  (...all) => {
    const args = all.slice(0, -2) as unknown as Args;
    const [onSuccess, onFailure] = all.slice(-2) as [OnSuccess<Reply>, OnFailure];
    const find: Call<Reply | undefined> = (onFound, onFailed) =>
      checkIn(...args, onFound, error =>
        error.code === CODES.NEED_CREATE_NEW_ACCOUNT ? onFound(undefined) : onFailed(error),
      );
    sendOnce('desk', JSON.stringify(args), (...ends) => create(...args, ...ends), find, onSuccess, onFailure);
  };
