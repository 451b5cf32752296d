import type { ServiceCall } from '../store/slice';
import { threeWayMerge } from '../utils/threeWayMerge';
import { notSaved } from './ApiError';

/**
 * Saves only what the user has changed in a form. For everything else it first loads the server's newest state, because
 * other staff may have changed that.
 */
export const saveChanges =
  <LoadArgs extends unknown[], View, Saved>(
    load: ServiceCall<LoadArgs, View>,
    save: ServiceCall<[view: View, loadArgs: LoadArgs], Saved>,
  ): ServiceCall<[loadArgs: LoadArgs, known: Partial<View>, entered: Partial<View>], Saved> =>
  (loadArgs, known, entered, onSuccess, onFailure) =>
    load(
      ...loadArgs,
      newest => save(threeWayMerge(newest, known, entered), loadArgs, onSuccess, onFailure),
      notSaved(onFailure),
    );
