import type { ReactNode } from 'react';
import { View } from 'react-native';
import { EmptyPicture, type EmptyPictureName } from '@/images/EmptyPicture';
import { Text } from '@/ui/kit';

export interface EmptyStateProps {
  /** Without it the picture speaks for itself. */
  text?: string;
  picture?: EmptyPictureName;
  /** A way on, as a rule a button. */
  children?: ReactNode;
}

/** A page or a list without content. */
export const EmptyState = ({ text, picture = 'results', children }: EmptyStateProps) => (
  <View style={{ flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 14 }}>
    <EmptyPicture name={picture} />
    {text && (
      <Text muted center style={{ lineHeight: 20 }}>
        {text}
      </Text>
    )}
    <View style={{ alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'center', gap: 10 }}>{children}</View>
  </View>
);
