import type { ComponentType } from 'react';
import { View } from 'react-native';
import { Pressed, type PressedProps } from './Pressed';
import type { Variants } from './theme';
import { Around, useLook } from './useLook';

export type ListItemProps = PressedProps & Variants<'listItem'>;

/** A row; it can be tapped where it has an `onPress`. */
export function ListItem(props: ListItemProps) {
  const { style, surroundings } = useLook('listItem', props);
  const Row = (props.onPress ? Pressed : View) as ComponentType<PressedProps>;
  return (
    <Around.Provider value={surroundings}>
      <Row {...props} style={[style, props.style]} />
    </Around.Provider>
  );
}
