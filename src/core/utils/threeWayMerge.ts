import { isEqual } from './values';

/**
 * Lays over the newest state what differs between the two others, field by field: what somebody has entered stands, and
 * so does what others have changed meanwhile.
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

/** In the newest order, unless it was changed here. */
function mergeLists(newest: Entries, before: Entries, after: Entries): unknown[] {
  const merged: Entries = threeWayMerge(newest, before, after);
  const unmoved = Object.keys({ ...before, ...after }).filter(key => key in after);
  const order = isEqual(unmoved, Object.keys(after)) ? merged : { ...after, ...merged };
  return Object.keys(order).flatMap(key => (merged[key] === undefined ? [] : [merged[key]]));
}

/** What the entries of a list are told apart by: opening hours by their day, recipients and images by what they lead to. */
const KEYS = [['id'], ['weekDay'], ['type', 'idOrSql'], ['path']];

/** Any other entry is told apart by all that it holds. */
function keyOf(entry: any): unknown {
  const fields = KEYS.find(names => names.every(name => entry?.[name] != null));
  return fields ? fields.map(name => entry[name]) : JSON.stringify(entry);
}

function byKey(list?: unknown[] | null): Entries {
  const entries: Entries = {};
  for (const entry of list ?? []) {
    // The sign keeps their order, and tells apart what stands there twice.
    let key = `#${keyOf(entry)}`;
    while (key in entries) key += '#';
    entries[key] = entry;
  }
  return entries;
}
