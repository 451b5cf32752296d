import type { ComponentProps } from 'react';
import { Title } from '@/ui/kit';

interface PageTitleProps extends Omit<ComponentProps<typeof Title>, 'children'> {
  text?: string | null;
}

/** A long title is written smaller, so that it shows whole on a small phone. */
export function PageTitle({ text, style, ...props }: PageTitleProps) {
  // A Chinese character is as wide as two letters.
  const length = (text ?? '').replace(/[^\0-\xff]/g, 'xx').length;
  const [numberOfLines, fontSize, lineHeight] = length > 48 ? [3, 13, 16] : length > 24 ? [2, 15, 20] : [2, 18, 20];
  return (
    <Title center numberOfLines={numberOfLines} {...props} style={[{ fontSize, lineHeight }, style]}>
      {text}
    </Title>
  );
}
