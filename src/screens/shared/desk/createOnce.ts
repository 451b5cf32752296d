import { CODES } from '@/core/AppConstants';
import { type Call, splitCall } from '@/core/api/endpoint';
import { sendOnce } from '@/core/api/sendOnce';
import type { ServiceCall } from '@/core/store/slice';

const NO_ACCOUNT: number[] = [CODES.ACCOUNT_NOT_EXIST, CODES.NEED_CREATE_NEW_ACCOUNT];

/**
 * Creates an account and checks its owner in. If the reply to an earlier try was lost, the account may exist already.
 * So this first tries to check the owner in without creating an account. `create` and `checkIn` take the same
 * arguments, and the last one must be the request.
 */
export const createOnce =
  <Args extends unknown[], Reply>(
    create: ServiceCall<Args, Reply>,
    checkIn: ServiceCall<Args, Reply>,
  ): ServiceCall<Args, Reply> =>
  (...all) => {
    const [args, [onSuccess, onFailure]] = splitCall<Args, Reply>(all);
    const withoutNewAccount = { isCreateAccounts: false, isAutomaticallyCreateAccounts: false };
    const checkInArgs = [...args.slice(0, -1), { ...(args.at(-1) as object), ...withoutNewAccount }] as unknown as Args;
    const find: Call<Reply | undefined> = (onFound, onFailed) =>
      checkIn(...checkInArgs, onFound, error =>
        NO_ACCOUNT.includes(error.code) ? onFound(undefined) : onFailed(error),
      );
    sendOnce('desk', JSON.stringify(args), (...callbacks) => create(...args, ...callbacks), find, onSuccess, onFailure);
  };
