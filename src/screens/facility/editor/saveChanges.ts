import { notSaved } from '@/core/api/ApiError';
import type { ServiceCall } from '@/core/store/slice';
import { isEqual } from '@/core/utils';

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
      newest => save(withChanges(newest, known, entered), place, onSuccess, onFailure),
      notSaved(onFailure),
    );

/** Lays over the newest state what differs between the two others, field by field. */
function withChanges(newest: any, before: any, after: any): any {
  if (isEqual(before, after)) return newest;
  if (Array.isArray(after)) {
    return Object.values(withChanges(byKey(newest), byKey(before), byKey(after))).filter(entry => entry !== undefined);
  }
  if (![newest, before, after].every(value => value && typeof value === 'object')) return after;
  const fields = Object.keys({ ...before, ...after });
  const changed = fields.map(field => [field, withChanges(newest[field], before[field], after[field])]);
  return { ...newest, ...Object.fromEntries(changed) };
}

/** Surfaces are told apart by their ids, opening hours by their days. The sign keeps their order. */
const byKey = (list?: { id?: unknown; weekDay?: number }[] | null) =>
  Object.fromEntries((list ?? []).map(entry => [`#${entry.id ?? entry.weekDay}`, entry]));
