import { Text } from '@/ui/kit';

/** Warns the user that these statistics don't change the team's score. */
export const StatsTip = ({ text }: { text: string }) => (
  <Text warning style={{ padding: 12, lineHeight: 19, backgroundColor: '#fff' }}>
    {text}
  </Text>
);
