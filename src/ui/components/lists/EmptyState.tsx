import type { ReactNode } from 'react';
import { View } from 'react-native';
import { EmptyPicture, type EmptyPictureName } from '@/images/EmptyPicture';
import { Text } from '@/ui/kit';

export interface EmptyStateProps {
  /** Leave this out if the picture says enough. */
  text?: string;
  picture?: EmptyPictureName;
  /** The next step for the user, usually a button. */
  children?: ReactNode;
}

/** Shown in place of a page or a list without content. */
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
