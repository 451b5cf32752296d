import { createContext, useContext } from 'react';
import { createResolver, NOWHERE, type Resolved, type Surroundings } from './resolve';
import { type Kind, theme } from './theme';

const resolve = createResolver(theme);

/** What the kit's components around the current one say about those inside them. */
export const Around = createContext<Surroundings>(NOWHERE);

/** The style of a component with the variants that its properties switch on. */
export function useLook(kind: Kind, props: object): Resolved {
  return resolve(kind, props as Record<string, unknown>, useContext(Around));
}
