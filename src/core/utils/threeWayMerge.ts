import { isEqual } from './values';

/**
 * Applies the user's changes, from `before` to `after`, to the newest state, field by field. So changes that others
 * have made since `before` are kept, too.
 */
export function threeWayMerge<Value>(newest: Value, before: Partial<Value>, after: Partial<Value>): Value;
export function threeWayMerge(newest: any, before: any, after: any): any {
  if (isEqual(before, after)) return newest;
  if (Array.isArray(after)) return mergeLists(byKey(newest), byKey(before), byKey(after));
  if (![newest, before, after].every(value => value && typeof value === 'object')) return after;
  const fields = Object.keys({ ...before, ...after });
  const changed = fields.map(field => [field, threeWayMerge(newest[field], before[field], after[field])]);
  return { ...newest, ...Object.fromEntries(changed) };
}

type Entries = Record<string, unknown>;

/** The result has the order of `newest`, unless the user has changed the order. */
function mergeLists(newest: Entries, before: Entries, after: Entries): unknown[] {
  const merged: Entries = threeWayMerge(newest, before, after);
  const unmoved = Object.keys({ ...before, ...after }).filter(key => key in after);
  const order = isEqual(unmoved, Object.keys(after)) ? merged : { ...after, ...merged };
  return Object.keys(order).flatMap(key => (merged[key] === undefined ? [] : [merged[key]]));
}

/** The fields that identify a list's entry: opening hours have a day, recipients a type and an ID, images a path. */
const KEYS = [['id'], ['weekDay'], ['type', 'idOrSql'], ['path']];

/** Any other entry is identified by its whole content. */
function keyOf(entry: any): unknown {
  const fields = KEYS.find(names => names.every(name => entry?.[name] != null));
  return fields ? fields.map(name => entry[name]) : JSON.stringify(entry);
}

function byKey(list?: unknown[] | null): Entries {
  const entries: Entries = {};
  for (const entry of list ?? []) {
    // The `#` keeps the order, because an object puts keys that are numbers first. Another `#` tells equal entries
    // apart.
    let key = `#${keyOf(entry)}`;
    while (key in entries) key += '#';
    entries[key] = entry;
  }
  return entries;
}
