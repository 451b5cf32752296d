import { ListItem, Text } from '@/ui/kit';

/** The heading of a group of rows. */
export const ListHeader = ({ text }: { text: string }) => (
  <ListItem itemDivider>
    <Text note numberOfLines={1}>
      {text}
    </Text>
  </ListItem>
);
