import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Icon, ListItem, Text } from '@/ui/kit';

interface WidgetRowProps {
  text?: string;
  note?: string;
  picture?: ReactNode;
  onPress: () => void;
}

/** A row of a widget's list, which opens what it names. */
export const WidgetRow = ({ text, note, picture, onPress }: WidgetRowProps) => (
  <ListItem onPress={onPress} style={{ gap: 10 }}>
    {picture}
    <View style={{ flex: 1, gap: 3 }}>
      <Text numberOfLines={1}>{text}</Text>
      {note !== undefined && <Text note>{note}</Text>}
    </View>
    <Icon name="chevron-forward-sharp" xs xsGrey />
  </ListItem>
);
