/*
 * Draws a pressable line with optional content before its text and an arrow or a spinner at its
 * end.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Icon, Item, Pressable, Spinner, Text } from '@/ui/kit';

interface LinkLineProps {
  text: string;
  danger?: boolean;
  last?: boolean;
  /**
   * Swaps the arrow for a spinner in a box of the same width, so the text doesn't move. Presses
   * still call `onPress`.
   */
  isBusy?: boolean;
  onPress: () => void;
  /** Stands before the text. */
  children?: ReactNode;
}

/** A line of the form that leads on. */
export const LinkLine = ({ text, danger, last, isBusy, onPress, children }: LinkLineProps) => (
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
