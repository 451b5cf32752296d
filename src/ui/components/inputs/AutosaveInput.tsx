import { useEffect, useRef, useState } from 'react';
import { messageOf } from '@/core/api/ApiError';
import type { ExecutedAction } from '@/core/store/slice';
import { Input, type InputProps, Text } from '@/ui/kit';

interface AutosaveInputProps extends Omit<InputProps, 'value' | 'onChangeText' | 'onBlur'> {
  value?: string;
  /** The newest run of the operation that saves the text, and the `value` that was sent. */
  saving?: ExecutedAction<any, { value: string }>;
  onSave: (text: string) => void;
}

/**
 * Saves a changed text when the member leaves the field or the page. If the server refuses the text, it stays in the
 * field with the reason, and is sent again when the member next leaves the field.
 */
export function AutosaveInput({ value = '', saving, onSave, style, ...input }: AutosaveInputProps) {
  const [text, setText] = useState(value);
  const isUnsent = useRef(false);
  const save = useRef(() => {});
  save.current = () => {
    isUnsent.current = false;
    // If a save is running, the server may be about to store a text that the member has just changed back.
    if (text !== value || saving?.isExecuting) onSave(text);
  };
  useEffect(() => {
    if (!isUnsent.current) setText(value);
  }, [value]);
  useEffect(
    () => () => {
      if (isUnsent.current) save.current();
    },
    [],
  );
  return (
    <>
      <Input
        autoCorrect={false}
        autoCapitalize="none"
        {...input}
        value={text}
        onChangeText={next => {
          isUnsent.current = true;
          setText(next);
        }}
        onBlur={() => save.current()}
        style={[{ paddingHorizontal: 0 }, style]}
      />
      {saving?.error && text === saving.value && text !== value && (
        <Text xs danger style={{ paddingVertical: 6 }}>
          {messageOf(saving.error)}
        </Text>
      )}
    </>
  );
}
