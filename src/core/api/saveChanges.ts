import type { ServiceCall } from '../store/slice';
import { threeWayMerge } from '../utils/threeWayMerge';
import { notSaved } from './ApiError';

/**
 * Saves what was changed in a form and leaves everything else as the server holds it by now: others of the staff may
 * have changed it since.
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
