import { t } from '@/i18n';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Item, Text } from '@/ui/kit';

interface PendingChangeProps {
  text: string;
  isCancelling?: boolean;
  onCancel: () => void;
}

/** Stands in a control's place while the school has yet to approve what was asked for. */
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
