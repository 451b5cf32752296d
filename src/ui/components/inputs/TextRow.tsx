import { useState } from 'react';
import { Input, type InputProps } from '@/ui/kit';
import { FormRow, MARK } from './PickerRow';

interface TextRowProps extends InputProps {
  label?: string;
  /** The text can't be sent like this. The row is marked after the user has left the field. */
  isInvalid?: boolean;
  /** The user has tried to send the form, so a wrong text is marked at once. */
  wasSubmitted?: boolean;
}

/** A form row with a text field. */
export function TextRow({ label, isInvalid, wasSubmitted, style, onBlur, ...input }: TextRowProps) {
  const [wasLeft, setLeft] = useState(false);
  const isMarked = isInvalid && (wasSubmitted || wasLeft);
  return (
    <FormRow label={label} hasError={isMarked} isText>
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
