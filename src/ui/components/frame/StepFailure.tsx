import { View } from 'react-native';
import { messageOf } from '@/core/api/ApiError';
import { t } from '@/i18n';
import { AlertText, Button } from '@/ui/kit';
import type { Progress } from './Loaded';

interface StepFailureProps {
  progress?: Progress;
  onRetry: () => void;
}

/** Shown when one step has failed on a page that stays usable: the reason, and a button that retries only this step. */
export const StepFailure = ({ progress, onRetry }: StepFailureProps) =>
  progress?.error && (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 10, paddingBottom: 10 }}>
      <AlertText note style={{ flex: 1 }}>
        {messageOf(progress.error)}
      </AlertText>
      <Button primary bordered small onPress={onRetry}>
        {t('components.frame.retry')}
      </Button>
    </View>
  );
