import { ListItem, Text } from '@/ui/kit';

/** The line over the rows of a season or a day, in the list and pinned above it. */
export const ListHeader = ({ text }: { text: string }) => (
  <ListItem itemDivider>
    <Text note numberOfLines={1}>
      {text}
    </Text>
  </ListItem>
);
