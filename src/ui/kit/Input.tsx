import { type Ref, useState } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import { useDirtyTracking } from '@/core/screens/dirtyTracking';
import type { Variants } from './theme';
import { useThemeStyle } from './useThemeStyle';
import { ThemeVariables as v } from './variables';

export interface InputProps extends TextInputProps, Variants<'input'> {
  ref?: Ref<TextInputInstance>;
}

export function Input({ style, onFocus, onBlur, ...props }: InputProps) {
  const resolved = useThemeStyle('input', props);
  const [hasFocus, setFocus] = useState(false);
  const handleChange = useDirtyTracking(props.onChangeText);
  const typing =
    Platform.OS === 'web'
      ? { onChangeText: undefined, onChange: (event: any) => handleChange(correctInBrowser(event, props)) }
      : { onChangeText: (text: string) => handleChange(correctTyped(text, props)) };
  return (
    <TextInput
      placeholderTextColor={v.brandGrey}
      allowFontScaling={false}
      accessibilityLabel={props.placeholder}
      accessibilityHint={hiddenName(props)}
      {...props}
      {...typing}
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

/** Corrects characters that some phone keyboards write. */
function correctTyped(text: string, { keyboardType = 'default', multiline }: InputProps): string {
  // Keyboards add a space to an address that they suggest. A field with several lines may hold several addresses, so it
  // keeps its spaces.
  if (keyboardType === 'email-address') return multiline ? text : text.trim();
  const isForDigits = /^(num|decimal|phone|ascii)/.test(keyboardType);
  if (!isForDigits) return text;
  // Arabic and Persian keyboards write the digits of their language.
  const typed = text.replace(/[\u0660-\u0669\u06f0-\u06f9]/g, digit => String(digit.charCodeAt(0) % 16));
  // In many languages the decimal key of a phone writes a comma, and in Arabic and Persian a sign of its own. In a
  // browser, a comma may also separate thousands.
  const hasDecimals = Platform.OS !== 'web' && /^(numeric|decimal)/.test(keyboardType);
  return hasDecimals ? typed.replace(/[,\u066b]/g, '.') : typed;
}

/**
 * Returns the corrected text, and also writes it into the browser's field. If React wrote it there, the cursor would
 * move to the end. While an input method composes a text, the text stays as it is. Otherwise the browser would write it
 * twice.
 */
function correctInBrowser({ target, nativeEvent }: any, props: InputProps): string {
  const { value, selectionStart } = target;
  const text = nativeEvent.isComposing ? value : correctTyped(value, props);
  // Browsers don't tell the position of the cursor in a field for an address.
  if (text !== value && selectionStart !== null) {
    target.value = text;
    target.setSelectionRange(selectionStart, selectionStart);
  }
  return text;
}

/**
 * On Android, screen readers say a field's text or placeholder instead of its name. So the hint repeats the name, with
 * a space at its end, because a hint that equals the name is skipped. The name of a password is spoken anyway.
 */
function hiddenName({ value, placeholder, secureTextEntry, ...props }: InputProps): string | undefined {
  const name = props['aria-label'] ?? props.accessibilityLabel ?? placeholder;
  const isSpoken = secureTextEntry || (value === '' && (!placeholder || placeholder === name));
  return Platform.OS === 'android' && name && !isSpoken ? `${name} ` : undefined;
}

const styles = StyleSheet.create({
  // In browsers, a line under the field replaces the browser's focus frame, and `minWidth` lets the field shrink.
  input: { outlineWidth: 0, outlineStyle: 'solid', minWidth: 0, ...({ textOverflow: 'ellipsis' } as object) },
  focus: { boxShadow: '0 2px 0 0 #3F8FD2' },
});
