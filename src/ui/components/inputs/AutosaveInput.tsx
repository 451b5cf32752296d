import { useEffect, useRef, useState } from 'react';
import { messageOf } from '@/core/api/ApiError';
import type { ExecutedAction } from '@/core/store/slice';
import { Input, type InputProps, Text } from '@/ui/kit';

interface AutosaveInputProps extends Omit<InputProps, 'value' | 'onChangeText' | 'onBlur'> {
  value?: string;
  /** How the newest run of what saves it goes, and the `value` it was for. */
  saving?: ExecutedAction<any, { value: string }>;
  onSave: (text: string) => void;
}

/**
 * A text that is saved when the member has changed it and leaves the field, also by leaving the page. One that was
 * refused stays with the reason, and is sent again the next time.
 */
export function AutosaveInput({ value = '', saving, onSave, style, ...input }: AutosaveInputProps) {
  const [text, setText] = useState(value);
  const isUnsent = useRef(false);
  const save = useRef(() => {});
  save.current = () => {
    isUnsent.current = false;
    // The server may be about to hold what has just been taken back.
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
