import { useEffect, useRef, useState } from 'react';
import { Input, type InputProps } from '@/ui/kit';

interface SavedInputProps extends Omit<InputProps, 'value' | 'onChangeText' | 'onBlur'> {
  value?: string;
  onSave: (text: string) => void;
}

/**
 * A text that is saved when the member has changed it and leaves the field, also by leaving the page. One that was
 * refused stays, and is sent again the next time.
 */
export function SavedInput({ value = '', onSave, style, ...input }: SavedInputProps) {
  const [text, setText] = useState(value);
  const isUnsent = useRef(false);
  const save = useRef(() => {});
  save.current = () => {
    isUnsent.current = false;
    if (text !== value) onSave(text);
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
  );
}
