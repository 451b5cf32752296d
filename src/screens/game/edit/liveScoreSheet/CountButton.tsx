import { useRef, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { Touchable } from 'react-native-gesture-handler';
import { isMeant, type PressedProps, tapsSoFar } from '@/ui/kit';

export interface CountButtonProps
  extends Pick<PressedProps, 'aria-label' | 'aria-selected' | 'disabled' | 'style' | 'children'> {
  onPress?: () => void;
}

/** A button whose taps count while other fingers touch the glass: React Native presses one button at a time. */
export function CountButton({ 'aria-label': label, 'aria-selected': selected, onPress, ...props }: CountButtonProps) {
  const [since] = useState(tapsSoFar);
  /** The last touch tells when and where the finger came down, which the press itself doesn't. */
  const touch = useRef({} as GestureResponderEvent);
  return (
    <Touchable
      {...props}
      exclusive={false}
      activeOpacity={0.65}
      accessible
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ selected, disabled: props.disabled ?? false }}
      onTouchStart={({ nativeEvent, currentTarget }) => {
        touch.current = { nativeEvent, currentTarget } as GestureResponderEvent;
      }}
      onPress={() => isMeant(touch.current, { since }) && onPress?.()}
    />
  );
}
