import { type Ref, useState } from 'react';
import { StyleSheet, TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import { useDirtyTracking } from '@/core/screens/dirtyTracking';
import type { Variants } from './theme';
import { useThemeStyle } from './useThemeStyle';

export interface InputProps extends TextInputProps, Variants<'input'> {
  ref?: Ref<TextInputInstance>;
}

export function Input({ style, onFocus, onBlur, ...props }: InputProps) {
  const look = useThemeStyle('input', props);
  const [hasFocus, setFocus] = useState(false);
  const enter = useDirtyTracking(props.onChangeText);
  // A phone's keyboard ends the address that it suggests with a blank. Several lines hold several addresses.
  const isAddress = props.keyboardType === 'email-address' && !props.multiline;
  return (
    <TextInput
      placeholderTextColor="#8a9096"
      allowFontScaling={false}
      accessibilityLabel={props.placeholder}
      {...props}
      onChangeText={isAddress ? text => enter(text.trim()) : enter}
      onFocus={event => {
        setFocus(true);
        onFocus?.(event);
      }}
      onBlur={event => {
        setFocus(false);
        onBlur?.(event);
      }}
      style={[look.style, styles.input, hasFocus && styles.focus, style]}
    />
  );
}

const styles = StyleSheet.create({
  // The browser's own frame is replaced by a line under the field, and its own width by the room there is.
  input: { outlineWidth: 0, outlineStyle: 'solid', minWidth: 0, ...({ textOverflow: 'ellipsis' } as object) },
  focus: { boxShadow: '0 2px 0 0 #3F8FD2' },
});
