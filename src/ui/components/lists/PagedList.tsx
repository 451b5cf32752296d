import { FlashList, type FlashListProps } from '@shopify/flash-list';
import { Fragment, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { View } from 'react-native';
import { UserStyle } from '@/core/UserStyle';
import type { Progress } from '../frame/Loaded';
import { canLoadMore, LoadMore } from './LoadMore';
import { PullToRefresh } from './PullToRefresh';

export interface PagedListProps<Item> extends Omit<FlashListProps<Item>, 'refreshing' | 'onRefresh' | 'onEndReached'> {
  /** The load of the next page. Its busy sign or its failure is shown below the rows. */
  loadingMore?: Progress;
  /** Called for one page at a time. After a failure, only when the user retries or the connection is back. */
  onLoadMore?: () => void;
  hasMore?: boolean;
  /** How many entries are loaded, if some of them have no row. */
  loadedCount?: number;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** New rows are added at the top. If the user has scrolled down, the visible rows stay in place. */
  growsAtTop?: boolean;
}

const TOP = 40;
/** How often the list requests more while its rows stay the same. With a wrong total it would do so for ever. */
const MOST_ENDS = 4;

/** By default the list renders and measures its first rows two at a time. */
const FIRST_ROWS = { initialDrawBatchSize: 8 };

/** The list renders only one row for each key. So if a key comes twice, the second row gets a number after its key. */
function useOwnKeys<Item>({ data, keyExtractor }: Pick<PagedListProps<Item>, 'data' | 'keyExtractor'>) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: callers pass a new function each time, with equal results
  return useMemo(() => {
    if (!data || !keyExtractor) return keyExtractor;
    const counts = new Map<string, number>();
    const keys = Array.from(data, (item, index) => {
      const key = keyExtractor(item, index);
      const count = (counts.get(key) ?? 0) + 1;
      counts.set(key, count);
      return count === 1 ? key : `${key}#${count}`;
    });
    return (_item: Item, index: number) => keys[index]!;
  }, [data]);
}

/** A long list that renders only its visible rows, and loads the next page when its end comes near. */
export function PagedList<Item>({
  loadingMore,
  onLoadMore,
  hasMore = false,
  loadedCount,
  refreshing = false,
  onRefresh,
  growsAtTop = false,
  ...list
}: PagedListProps<Item>) {
  const [isAtTop, setAtTop] = useState(true);
  const more = { hasMore, progress: loadingMore, onLoadMore };
  const { data, renderItem } = list;
  const keyExtractor = useOwnKeys(list);
  const first = data?.length ? keyExtractor?.(data[0]!, 0) : '';
  const shown = `${loadedCount ?? data?.length} ${first} ${hasMore}`;
  const ends = useMemo(() => ({ shown, count: 0 }), [shown]);
  // Unchanged rows are not rendered again, so this key changes with the school's colors.
  const colors = `${UserStyle.primary} ${UserStyle.secondary}`;
  const renderRow = useMemo<typeof renderItem>(
    () => renderItem && (row => <Fragment key={colors}>{renderItem(row)}</Fragment>),
    [renderItem, colors],
  );
  const reachEnd = () => {
    ends.count += 1;
    if (ends.count <= MOST_ENDS) onLoadMore?.();
  };
  // The list doesn't report its end while it is empty.
  const emptyListKey = !data?.length && canLoadMore(more) && !refreshing && shown;
  const loadMoreWhileEmpty = useEffectEvent(reachEnd);
  useEffect(() => {
    if (emptyListKey) loadMoreWhileEmpty();
  }, [emptyListKey]);
  const refresh = () => {
    ends.count = 0;
    onRefresh?.();
  };
  return (
    <PullToRefresh refreshing={refreshing} onRefresh={onRefresh && refresh}>
      {refreshControl => (
        <View style={{ flex: 1 }}>
          <FlashList
            onEndReachedThreshold={0.5}
            overrideProps={FIRST_ROWS}
            automaticallyAdjustKeyboardInsets
            maintainVisibleContentPosition={growsAtTop ? { disabled: isAtTop } : undefined}
            onScroll={growsAtTop ? ({ nativeEvent }) => setAtTop(nativeEvent.contentOffset.y < TOP) : undefined}
            {...list}
            keyExtractor={keyExtractor}
            renderItem={renderRow}
            refreshControl={refreshControl}
            onEndReached={canLoadMore(more) && !refreshing ? reachEnd : undefined}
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
