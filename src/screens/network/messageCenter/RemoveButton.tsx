import { t } from '@/i18n';
import { Icon, Pressable } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

const SIZE = { width: 44, height: 44, marginRight: -12, alignItems: 'center', justifyContent: 'center' } as const;

/** Removes the recipient, the filter or the image beside it. */
export const RemoveButton = ({ label = '', onPress }: { label?: string; onPress: () => void }) => (
  <Pressable onPress={onPress} aria-label={`${t('screens.conversation.chat.delete')} ${label}`} style={SIZE}>
    <Icon name="close" xs style={{ color: AppColors.brand.danger }} />
  </Pressable>
);
