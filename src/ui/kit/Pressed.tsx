import { useState } from 'react';
import { Platform, Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

export interface PressedProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
}

/** Whatever can be tapped: dims while it is pressed, and shows the keyboard's focus. */
export function Pressed({ style, onFocus, onBlur, ...props }: PressedProps) {
  const [hasFocus, setFocus] = useState(false);
  return (
    <Pressable
      role="button"
      {...props}
      onFocus={event => {
        setFocus(isKeyboardFocus(event));
        onFocus?.(event);
      }}
      onBlur={event => {
        setFocus(false);
        onBlur?.(event);
      }}
      style={({ pressed }) => [style, pressed && styles.pressed, hasFocus && styles.focus]}
    />
  );
}

const isKeyboardFocus = (event: any) => Platform.OS === 'web' && Boolean(event.target?.matches?.(':focus-visible'));

const styles = StyleSheet.create({
  pressed: { opacity: 0.65 },
  focus: { outlineWidth: 2, outlineStyle: 'solid', outlineColor: '#3F8FD2', outlineOffset: 1 },
});
