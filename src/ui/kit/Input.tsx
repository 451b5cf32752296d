import { type Ref, useState } from 'react';
import { StyleSheet, TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import { useDirtyTracking } from '@/core/screens/dirtyTracking';
import type { Variants } from './theme';
import { useThemeStyle } from './useThemeStyle';

export interface InputProps extends TextInputProps, Variants<'input'> {
  ref?: Ref<TextInputInstance>;
}

export function Input({ style, onFocus, onBlur, ...props }: InputProps) {
  const resolved = useThemeStyle('input', props);
  const [hasFocus, setFocus] = useState(false);
  const handleChange = useDirtyTracking(props.onChangeText);
  // Phone keyboards add a space to an address that they suggest. A field with several lines may hold several addresses,
  // so it keeps its spaces.
  const isAddress = props.keyboardType === 'email-address' && !props.multiline;
  return (
    <TextInput
      placeholderTextColor="#8a9096"
      allowFontScaling={false}
      accessibilityLabel={props.placeholder}
      {...props}
      onChangeText={isAddress ? text => handleChange(text.trim()) : handleChange}
      onFocus={event => {
        setFocus(true);
        onFocus?.(event);
      }}
      onBlur={event => {
        setFocus(false);
        onBlur?.(event);
      }}
      style={[resolved.style, styles.input, hasFocus && styles.focus, style]}
    />
  );
}

const styles = StyleSheet.create({
  // In browsers, a line under the field replaces the browser's focus frame, and `minWidth` lets the field shrink.
  input: { outlineWidth: 0, outlineStyle: 'solid', minWidth: 0, ...({ textOverflow: 'ellipsis' } as object) },
  focus: { boxShadow: '0 2px 0 0 #3F8FD2' },
});
