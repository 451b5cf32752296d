import { t } from '@/i18n';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Item, Text } from '@/ui/kit';

interface PendingChangeProps {
  text: string;
  isCancelling?: boolean;
  onCancel: () => void;
}

/** Shown instead of a control while the school hasn't approved the requested change yet. */
export const PendingChange = ({ text, isCancelling, onCancel }: PendingChangeProps) => (
  <Item style={{ gap: 10, paddingVertical: 8 }}>
    <Text xs style={{ flex: 1, lineHeight: 17 }}>
      {text}
    </Text>
    <LoadingButton small warning isLoading={isCancelling} onPress={onCancel} style={{ alignSelf: 'center' }}>
      {t('screens.me.setting.cancel')}
    </LoadingButton>
  </Item>
);
