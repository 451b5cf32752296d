import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

/** What is typed here doesn't count for the score. */
export const StatsTip = ({ text }: { text: string }) => (
  <Text style={{ padding: 12, lineHeight: 19, color: AppColors.brand.warning, backgroundColor: '#fff' }}>{text}</Text>
);
