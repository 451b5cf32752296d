import type { Ref } from 'react';
import type { TextInputInstance } from 'react-native';
import { Input, type InputProps } from '@/ui/kit';

/** A text field with several lines. The keyboard's return key begins a new line. */
export const MultilineTextInput = ({ style, ...props }: InputProps & { ref?: Ref<TextInputInstance> }) => (
  <Input
    multiline
    submitBehavior="newline"
    textAlignVertical="top"
    // iOS keeps the typed line visible only if the field grows with its text.
    scrollEnabled={false}
    {...props}
    style={[{ minHeight: 90, paddingVertical: 8 }, style]}
  />
);
