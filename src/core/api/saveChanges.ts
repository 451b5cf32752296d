import type { ServiceCall } from '../store/slice';
import { threeWayMerge } from '../utils/threeWayMerge';
import { notSaved } from './ApiError';

/**
 * Saves only what the user has changed in a form. For everything else it first loads the server's newest state, because
 * other staff may have changed that.
 */
export const saveChanges =
  <Place extends unknown[], View, Saved>(
    load: ServiceCall<Place, View>,
    save: ServiceCall<[view: View, place: Place], Saved>,
  ): ServiceCall<[place: Place, known: Partial<View>, entered: Partial<View>], Saved> =>
  (place, known, entered, onSuccess, onFailure) =>
    load(
      ...place,
      newest => save(threeWayMerge(newest, known, entered), place, onSuccess, onFailure),
      notSaved(onFailure),
    );
