import { useState } from 'react';
import { ToastHelper } from '@/core/ToastHelper';
import { Input, type InputProps } from '@/ui/kit';

interface SavedTextProps extends InputProps {
  /** The text as the server holds it. */
  saved: string;
  /** Says that the text can't be empty. */
  emptyNote: string;
  onSave: (text: string) => void;
}

/** A text that is saved when the member leaves the field or presses the keyboard's return key. */
export function SavedText({ saved, emptyNote, onSave, style, ...input }: SavedTextProps) {
  const [text, setText] = useState(saved);
  const save = () => {
    if (text === saved) return;
    if (text.trim()) onSave(text);
    else ToastHelper.danger(emptyNote);
  };
  return (
    <Input
      submitBehavior="blurAndSubmit"
      autoCorrect={false}
      autoCapitalize="none"
      {...input}
      value={text}
      onChangeText={setText}
      onBlur={save}
      style={[{ paddingHorizontal: 0 }, style]}
    />
  );
}
