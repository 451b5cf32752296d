import { useEffect, useRef, useState } from 'react';
import { Input, type InputProps } from '@/ui/kit';

interface SavedInputProps extends Omit<InputProps, 'value' | 'onChangeText' | 'onBlur'> {
  value?: string;
  onSave: (text: string) => void;
}

/** A text that is saved when the member has changed it and leaves the field, also by leaving the page. */
export function SavedInput({ value = '', onSave, style, ...input }: SavedInputProps) {
  const [text, setText] = useState<string>();
  const unsaved = useRef<string>(undefined);
  const save = useRef(() => {});
  save.current = () => {
    const changed = unsaved.current;
    unsaved.current = undefined;
    if (changed !== undefined) onSave(changed);
  };
  useEffect(() => () => save.current(), []);
  return (
    <Input
      autoCorrect={false}
      autoCapitalize="none"
      {...input}
      value={text ?? value}
      onChangeText={next => {
        unsaved.current = next;
        setText(next);
      }}
      onBlur={() => save.current()}
      style={[{ paddingHorizontal: 0 }, style]}
    />
  );
}
