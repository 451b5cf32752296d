import { useState } from 'react';
import { Input, type InputProps } from '@/ui/kit';
import { FormRow, MARK } from './PickerRow';

interface TextRowProps extends InputProps {
  label?: string;
  /** What stands there won't do: it is marked once the field has been left. */
  isWrong?: boolean;
  /** Sending was tried: what is wrong is marked at once. */
  isChecked?: boolean;
}

/** A line of a form to type in. */
export function TextRow({ label, isWrong, isChecked, style, onBlur, ...input }: TextRowProps) {
  const [wasLeft, setLeft] = useState(false);
  const isMarked = isWrong && (isChecked || wasLeft);
  return (
    <FormRow label={label} isMissing={isMarked} isText>
      <Input
        autoCorrect={false}
        autoCapitalize="none"
        accessibilityLabel={label}
        aria-invalid={isMarked}
        {...input}
        onBlur={event => {
          setLeft(true);
          onBlur?.(event);
        }}
        style={[{ paddingHorizontal: 0 }, isMarked && { paddingRight: MARK }, style]}
      />
    </FormRow>
  );
}
