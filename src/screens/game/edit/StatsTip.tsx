import { Text } from '@/ui/kit';

/** What is typed here doesn't count for the score. */
export const StatsTip = ({ text }: { text: string }) => (
  <Text warning style={{ padding: 12, lineHeight: 19, backgroundColor: '#fff' }}>
    {text}
  </Text>
);
