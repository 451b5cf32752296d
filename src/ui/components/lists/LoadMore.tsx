import { View } from 'react-native';
import { t } from '@/i18n';
import { Button, Spinner, Text } from '@/ui/kit';
import type { Progress } from '../frame/Loaded';
import { useReconnection } from '../frame/useReconnection';

export interface LoadMoreProps {
  hasMore: boolean;
  /** The load of the next page. */
  progress?: Progress;
  onLoadMore?: () => void;
}

const hasFailed = ({ progress }: LoadMoreProps) => Boolean(progress?.error) && !progress?.isExecuting;

/** Returns true if the list may load its next page: not while one is loading, and not after a failure. */
export const canLoadMore = (more: LoadMoreProps) => more.hasMore && !more.progress?.isExecuting && !hasFailed(more);

/** The end of a list with several pages: a busy sign, or a failure with a retry button. */
export function LoadMore(more: LoadMoreProps) {
  useReconnection(() => more.hasMore && hasFailed(more) && more.onLoadMore?.());
  return (
    <View style={{ padding: 12, alignItems: 'center', gap: 8 }}>
      {more.progress?.isExecuting && <Spinner />}
      {hasFailed(more) && more.hasMore && (
        <>
          <Text note>{t('components.frame.loadMoreFailed')}</Text>
          <Button primary bordered onPress={more.onLoadMore} style={{ alignSelf: 'center' }}>
            {t('components.frame.retry')}
          </Button>
        </>
      )}
    </View>
  );
}
