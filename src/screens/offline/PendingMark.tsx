import { Icon, Pressed } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

/** A game whose edits the server has yet to hear of. */
export const PendingMark = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Pressed onPress={onPress} hitSlop={12} aria-label={label}>
    <Icon type="MaterialIcons" name="sync-problem" style={{ fontSize: 20, color: AppColors.brand.warning }} />
  </Pressed>
);
