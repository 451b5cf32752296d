import { useEffect, useRef, useState } from 'react';
import { Input, type InputProps } from '@/ui/kit';

interface SavedInputProps extends Omit<InputProps, 'value' | 'onChangeText' | 'onBlur'> {
  value?: string;
  onSave: (text: string) => void;
}

/** A text that is saved when the member leaves the field, also by leaving the page. */
export function SavedInput({ value = '', onSave, style, ...input }: SavedInputProps) {
  const [text, setText] = useState(value);
  const unsaved = useRef<string>(undefined);
  const save = useRef(onSave);
  save.current = onSave;
  useEffect(
    () => () => {
      if (unsaved.current !== undefined) save.current(unsaved.current);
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
        unsaved.current = next;
        setText(next);
      }}
      onBlur={() => {
        unsaved.current = undefined;
        onSave(text);
      }}
      style={[{ paddingHorizontal: 0 }, style]}
    />
  );
}
