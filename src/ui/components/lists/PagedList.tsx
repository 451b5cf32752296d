import { FlashList, type FlashListProps } from '@shopify/flash-list';
import { View } from 'react-native';
import type { Progress } from '../frame/Loaded';
import { canLoadMore, LoadMore } from './LoadMore';
import { PullToRefresh } from './PullToRefresh';
import { useKeptPlace } from './useKeptPlace';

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
  const { list: listRef, keepPlace, handleLayout } = useKeptPlace<Item>();
  const more = { hasMore, progress: loadingMore, onLoadMore };
  return (
    <PullToRefresh refreshing={refreshing} onRefresh={onRefresh}>
      {refreshControl => (
        <View style={{ flex: 1 }} onLayout={handleLayout}>
          <FlashList
            ref={listRef}
            onEndReachedThreshold={0.5}
            {...list}
            onScroll={event => {
              keepPlace(event);
              list.onScroll?.(event);
            }}
            refreshControl={refreshControl}
            onEndReached={canLoadMore(more) && !refreshing ? onLoadMore : undefined}
            ListFooterComponent={
              <>
                {list.ListFooterComponent as React.ReactElement}
                <LoadMore {...more} />
              </>
            }
          />
        </View>
      )}
    </PullToRefresh>
  );
}
