import type { Ref } from 'react';
import type { TextInputInstance } from 'react-native';
import { Input, type InputProps } from '@/ui/kit';

/** A field of several lines, in which the keyboard's return key begins a new line. */
export const MultilineTextInput = ({ style, ...props }: InputProps & { ref?: Ref<TextInputInstance> }) => (
  <Input
    multiline
    submitBehavior="newline"
    textAlignVertical="top"
    // An iPhone's page follows only a field that grows with its text.
    scrollEnabled={false}
    {...props}
    style={[{ minHeight: 90, paddingVertical: 8 }, style]}
  />
);
