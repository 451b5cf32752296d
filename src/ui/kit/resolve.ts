import type { TextStyle, ViewStyle } from 'react-native';

export type Style = ViewStyle & TextStyle;

/** The look of one kind of component: its own style, what each variant adds, and what it makes of components inside it. */
export interface Look {
  style?: Style;
  variants?: Record<string, Look>;
  inside?: Record<string, Look>;
}
export type Theme = Record<string, Look>;
/** What the components around one say about it, by kind; the outermost first. */
export type Surroundings = Readonly<Record<string, readonly Look[]>>;

export interface Resolved {
  style: Style;
  surroundings: Surroundings;
}

export const NOWHERE: Surroundings = {};

/** Resolvers are built once per theme; each works a combination of kind, variants and surroundings out once. */
export function createResolver(theme: Theme) {
  const known = new WeakMap<Surroundings, Map<string, Resolved>>();

  return function resolve(kind: string, props: Record<string, unknown>, around: Surroundings): Resolved {
    const looks = [...(theme[kind] ? [theme[kind]] : []), ...(around[kind] ?? [])];
    const set = new Set<string>();
    for (const look of looks) collectSet(look, props, set);
    const key = `${kind}:${[...set].join()}`;

    const here = known.get(around) ?? new Map<string, Resolved>();
    known.set(around, here);
    const resolved = here.get(key) ?? workOut(looks, set, around);
    here.set(key, resolved);
    return resolved;
  };
}

function collectSet(look: Look, props: Record<string, unknown>, set: Set<string>): void {
  for (const [name, variant] of Object.entries(look.variants ?? {})) {
    if (props[name]) set.add(name);
    collectSet(variant, props, set);
  }
}

function workOut(looks: readonly Look[], set: Set<string>, around: Surroundings): Resolved {
  const style: Style = {};
  const inside: Record<string, readonly Look[]> = { ...around };
  const apply = (look: Look) => {
    Object.assign(style, look.style);
    for (const [kind, child] of Object.entries(look.inside ?? {})) inside[kind] = [...(inside[kind] ?? []), child];
    for (const [name, variant] of Object.entries(look.variants ?? {})) if (set.has(name)) apply(variant);
  };
  looks.forEach(apply);
  const hasNews = Object.keys(inside).some(kind => inside[kind] !== around[kind]);
  return { style, surroundings: hasNews ? inside : around };
}
