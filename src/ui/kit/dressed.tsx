import type { ComponentType, ReactNode, Ref } from 'react';
import type { StyleProp } from 'react-native';
import type { Style } from './resolve';
import type { Kind, Variants } from './theme';
import { Around, useLook } from './useLook';

interface Dressable {
  style?: StyleProp<any>;
  children?: ReactNode;
}

/** A platform component in the look of a kind: its properties, and the kind's variants as boolean ones. */
export function dressed<Name extends Kind, Props extends Dressable>(
  kind: Name,
  Component: ComponentType<Props>,
  defaults?: Partial<Props>,
) {
  function Dressed(props: Props & Variants<Name> & { ref?: Ref<any> }) {
    const { style, surroundings } = useLook(kind, props);
    return (
      <Around.Provider value={surroundings}>
        <Component {...(defaults as Props)} {...props} style={[style, props.style] as StyleProp<Style>} />
      </Around.Provider>
    );
  }
  Dressed.displayName = kind;
  return Dressed;
}
