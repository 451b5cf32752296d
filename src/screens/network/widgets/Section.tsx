import type { ReactNode } from 'react';
import { ListItem, Text, View } from '@/ui/kit';

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View>
    <ListItem itemDivider>
      <Text note>{title}</Text>
    </ListItem>
    <ListItem noBorder>{children}</ListItem>
  </View>
);
