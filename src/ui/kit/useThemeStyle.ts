import { createContext, createElement, type ReactNode, useContext } from 'react';
import { createResolver, type InheritedRules, NO_INHERITED_RULES, type Resolved } from './resolve';
import { getTheme, type Kind } from './theme';
import { ThemeVariables as v } from './variables';

/** One for each colour that a school has had here: what it works out is kept. */
const resolvers = new Map<string, ReturnType<typeof createResolver>>();

function resolverNow() {
  let resolve = resolvers.get(v.brandPrimary);
  if (!resolve) {
    resolve = createResolver(getTheme());
    resolvers.set(v.brandPrimary, resolve);
  }
  return resolve;
}

/** What the kit's components around the current one say about those inside them. */
export const InheritedRulesContext = createContext<InheritedRules>(NO_INHERITED_RULES);

/** The style of a component with the variants that its properties switch on. */
export function useThemeStyle(kind: Kind, props: object): Resolved {
  return resolverNow()(kind, props as Record<string, unknown>, useContext(InheritedRulesContext));
}

/** For what is drawn over the page: it takes no look from the components that it belongs to. */
export const WithoutInheritedRules = ({ children }: { children: ReactNode }) =>
  createElement(InheritedRulesContext.Provider, { value: NO_INHERITED_RULES }, children);
