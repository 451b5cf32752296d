import { isEqual } from './values';

/**
 * Lays over the newest state what differs between the two others, field by field: what somebody has entered stands, and
 * so does what others have changed meanwhile.
 */
export function withChanges<Value>(newest: Value, before: Partial<Value>, after: Partial<Value>): Value;
export function withChanges(newest: any, before: any, after: any): any {
  if (isEqual(before, after)) return newest;
  if (Array.isArray(after)) {
    return Object.values(withChanges(byKey(newest), byKey(before), byKey(after))).filter(entry => entry !== undefined);
  }
  if (![newest, before, after].every(value => value && typeof value === 'object')) return after;
  const fields = Object.keys({ ...before, ...after });
  const changed = fields.map(field => [field, withChanges(newest[field], before[field], after[field])]);
  return { ...newest, ...Object.fromEntries(changed) };
}

/** What the entries of a list are told apart by: opening hours by their day, recipients and images by what they lead to. */
const KEYS = ['id', 'weekDay', 'idOrSql', 'path'];

/** The sign keeps their order. */
const byKey = (list?: Record<string, unknown>[] | null) =>
  Object.fromEntries((list ?? []).map(entry => [`#${entry[KEYS.find(key => entry[key] != null)!]}`, entry]));
