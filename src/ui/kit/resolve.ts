import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

export type Style = ViewStyle & TextStyle;

/** The style of one kind of component: its own, that of each variant, and that of components inside it. */
export interface StyleRule {
  style?: Style;
  variants?: Record<string, StyleRule>;
  inside?: Record<string, StyleRule>;
}
export type Theme = Record<string, StyleRule>;
/** The rules that the surrounding components set, by kind. The outermost component comes first. */
export type InheritedRules = Readonly<Record<string, readonly StyleRule[]>>;

export interface Resolved {
  style: Style;
  inheritedRules: InheritedRules;
}

/** A kind of component in certain surroundings, with the styles that were computed for it. */
interface Placed {
  rules: readonly StyleRule[];
  variants: readonly string[];
  resolved: Map<string, Resolved>;
}

export const NO_INHERITED_RULES: InheritedRules = {};

/** Create one resolver for each theme. It computes each combination of kind, variants and surroundings only once. */
export function createResolver(theme: Theme) {
  const known = new WeakMap<InheritedRules, Map<string, Placed>>();

  function place(kind: string, around: InheritedRules): Placed {
    const kinds = known.get(around) ?? new Map<string, Placed>();
    known.set(around, kinds);
    let placed = kinds.get(kind);
    if (!placed) {
      const rules = [...(theme[kind] ? [theme[kind]] : []), ...(around[kind] ?? [])];
      placed = { rules, variants: [...new Set(rules.flatMap(variantsOf))], resolved: new Map() };
      kinds.set(kind, placed);
    }
    return placed;
  }

  return function resolve(kind: string, props: Record<string, unknown>, around: InheritedRules): Resolved {
    const { rules, variants, resolved } = place(kind, around);
    const set = variants.filter(name => props[name]);
    const key = set.join();
    let result = resolved.get(key);
    if (!result) {
      result = computeStyle(rules, set, around);
      resolved.set(key, result);
    }
    return result;
  };
}

const variantsOf = ({ variants = {} }: StyleRule): string[] =>
  Object.entries(variants).flatMap(([name, look]) => [name, ...variantsOf(look)]);

/** A component's own variants override the rules of its surroundings. */
function computeStyle(rules: readonly StyleRule[], set: readonly string[], around: InheritedRules): Resolved {
  const style: Style = {};
  const inside: Record<string, readonly StyleRule[]> = { ...around };
  const apply = (rule: StyleRule) => {
    Object.assign(style, rule.style);
    for (const [kind, child] of Object.entries(rule.inside ?? {})) inside[kind] = [...(inside[kind] ?? []), child];
  };
  const applyVariants = ({ variants = {} }: StyleRule) => {
    for (const [name, variant] of Object.entries(variants)) {
      if (!set.includes(name)) continue;
      apply(variant);
      applyVariants(variant);
    }
  };
  rules.forEach(apply);
  rules.forEach(applyVariants);
  const hasNews = Object.keys(inside).some(kind => inside[kind] !== around[kind]);
  return { style: StyleSheet.create({ style }).style, inheritedRules: hasNews ? inside : around };
}
