import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Icon, Item, Pressable, Spinner, Text } from '@/ui/kit';

interface LinkFormRowProps {
  text: string;
  danger?: boolean;
  last?: boolean;
  isBusy?: boolean;
  onPress: () => void;
  /** Shown before the text. */
  children?: ReactNode;
}

/** A form row with an arrow, which opens a page or a dialog. */
export const LinkFormRow = ({ text, danger, last, isBusy, onPress, children }: LinkFormRowProps) => (
  <Pressable onPress={onPress}>
    <Item last={last} style={{ gap: 12, paddingVertical: 8 }}>
      {children}
      <Text muted={!danger} danger={danger} style={{ flex: 1 }}>
        {text}
      </Text>
      <View style={{ width: 20, alignItems: 'center' }}>
        {isBusy ? <Spinner /> : <Icon name="chevron-forward" xs muted />}
      </View>
    </Item>
  </Pressable>
);
