import { Input, type InputProps } from '@/ui/kit';
import { Row } from './Choice';

/** A line of a form to type in. */
export const TextRow = ({ label, isWrong, style, ...input }: InputProps & { label?: string; isWrong?: boolean }) => (
  <Row label={label} isMissing={isWrong}>
    <Input
      autoCorrect={false}
      autoCapitalize="none"
      accessibilityLabel={label}
      aria-invalid={isWrong}
      {...input}
      style={[{ paddingHorizontal: 0 }, style]}
    />
  </Row>
);
