import { FlashList, type FlashListProps } from '@shopify/flash-list';
import { View } from 'react-native';
import { t } from '@/i18n';
import { Button, Spinner, Text } from '@/ui/kit';
import type { Progress } from '../frame/Loaded';
import { PullToRefresh } from './PullToRefresh';

export interface PagedListProps<Item> extends Omit<FlashListProps<Item>, 'refreshing' | 'onRefresh' | 'onEndReached'> {
  /** The load of a further page: its sign or its failure stands under the rows. */
  loadingMore?: Progress;
  /** Asked for one page at a time, and not again after a failure: that takes a press on "Try Again". */
  onLoadMore?: () => void;
  hasMore?: boolean;
  refreshing?: boolean;
  onRefresh?: () => void;
}

/** A long list that draws only the rows in sight and asks for further pages as its end comes near. */
export function PagedList<Item>({
  loadingMore,
  onLoadMore,
  hasMore = false,
  refreshing = false,
  onRefresh,
  ...list
}: PagedListProps<Item>) {
  const canLoad = hasMore && !loadingMore?.isExecuting && !refreshing;
  const hasFailed = Boolean(loadingMore?.error) && !loadingMore?.isExecuting;
  return (
    <PullToRefresh refreshing={refreshing} onRefresh={onRefresh}>
      {refreshControl => (
        <FlashList
          onEndReachedThreshold={0.5}
          {...list}
          refreshControl={refreshControl}
          onEndReached={canLoad && !hasFailed ? onLoadMore : undefined}
          ListFooterComponent={
            <>
              {list.ListFooterComponent as React.ReactElement}
              <View style={{ padding: 12, alignItems: 'center', gap: 8 }}>
                {loadingMore?.isExecuting && <Spinner />}
                {hasFailed && hasMore && (
                  <>
                    <Text note>{t('components.frame.loadMoreFailed')}</Text>
                    <Button primary bordered onPress={onLoadMore} style={{ alignSelf: 'center' }}>
                      {t('components.frame.retry')}
                    </Button>
                  </>
                )}
              </View>
            </>
          }
        />
      )}
    </PullToRefresh>
  );
}
