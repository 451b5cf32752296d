import { View } from 'react-native';
import { dressed } from './dressed';
import { Pressed, type PressedProps } from './Pressed';
import type { Variants } from './theme';
import { Around, useLook } from './useLook';

const REACH = { top: 7, bottom: 7 };

/** A row of `SegmentButton`s, of which one is `active`. */
export const Segment = dressed('segment', View, { role: 'tablist' });

export interface SegmentButtonProps extends PressedProps, Variants<'segmentButton'> {}

export function SegmentButton({ children, ...props }: SegmentButtonProps) {
  const { style, surroundings } = useLook('segmentButton', props);
  return (
    <Around.Provider value={surroundings}>
      <Pressed role="tab" aria-selected={Boolean(props.active)} hitSlop={REACH} {...props} style={[style, props.style]}>
        {children}
      </Pressed>
    </Around.Provider>
  );
}
