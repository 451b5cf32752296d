import { createContext, createElement, type ReactNode, useContext } from 'react';
import { createResolver, NOWHERE, type Resolved, type Surroundings } from './resolve';
import { type Kind, theme } from './theme';

const resolve = createResolver(theme);

/** What the kit's components around the current one say about those inside them. */
export const Around = createContext<Surroundings>(NOWHERE);

/** The style of a component with the variants that its properties switch on. */
export function useLook(kind: Kind, props: object): Resolved {
  return resolve(kind, props as Record<string, unknown>, useContext(Around));
}

/** For what is drawn over the page: it takes no look from the components that it belongs to. */
export const Apart = ({ children }: { children: ReactNode }) =>
  createElement(Around.Provider, { value: NOWHERE }, children);
