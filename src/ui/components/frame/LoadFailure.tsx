import { StyleSheet, View } from 'react-native';
import { isRefusal, messageOf } from '@/core/api/ApiError';
import { t } from '@/i18n';
import { EmptyPicture } from '@/images/EmptyPicture';
import { Button, Text } from '@/ui/kit';
import type { Progress } from './Loaded';
import { useReconnection } from './useReconnection';

function pictureOf(error: Progress['error']) {
  if (error?.isUnexpected) return 'torn';
  return isRefusal(error) ? 'refused' : 'offline';
}

export interface LoadFailureProps {
  error?: Progress['error'];
  onRetry?: () => void;
  /** Inside a tab there is no way back of its own: the other tabs stay usable. */
  onBack?: () => void;
  pictureSize?: number;
}

/** A first load that failed: what went wrong, a retry, and a way out. Where the network was missing it retries itself. */
export function LoadFailure({ error, onRetry, onBack, pictureSize }: LoadFailureProps) {
  useReconnection(() => !isRefusal(error) && onRetry?.());
  return (
    <View role="alert" style={styles.failure}>
      <EmptyPicture name={pictureOf(error)} size={pictureSize} />
      <Text muted center style={{ lineHeight: 20 }}>
        {error?.message ? messageOf(error) : t('components.frame.loadFailed')}
      </Text>
      <View style={{ flexDirection: 'row', gap: 10 }}>
        {onBack && (
          <Button primary bordered onPress={onBack}>
            {t('components.frame.back')}
          </Button>
        )}
        {onRetry && (
          <Button primary onPress={onRetry}>
            {t('components.frame.retry')}
          </Button>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  failure: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    // Low enough for a small phone to show the buttons under a home's header.
    paddingVertical: 12,
    paddingHorizontal: 24,
    gap: 10,
  },
});
