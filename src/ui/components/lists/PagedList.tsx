import { FlashList, type FlashListProps } from '@shopify/flash-list';
import { Fragment, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { View } from 'react-native';
import { UserStyle } from '@/core/UserStyle';
import type { Progress } from '../frame/Loaded';
import { canLoadMore, LoadMore } from './LoadMore';
import { PullToRefresh } from './PullToRefresh';

export interface PagedListProps<Item> extends Omit<FlashListProps<Item>, 'refreshing' | 'onRefresh' | 'onEndReached'> {
  /** The load of a further page: its sign or its failure stands under the rows. */
  loadingMore?: Progress;
  /** Asked for one page at a time, and not again after a failure: that takes a press on "Try Again". */
  onLoadMore?: () => void;
  hasMore?: boolean;
  /** How many entries have come, where some of them have no row. */
  loadedCount?: number;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** New rows come first: whoever is at the top sees them, and whoever has read on keeps their place. */
  growsAtTop?: boolean;
}

const TOP = 40;
/** How often the end of the same rows asks for more: with a total that doesn't fit them it would ask for ever. */
const MOST_ENDS = 4;

/** The list would draw and measure its first rows two by two. */
const FIRST_ROWS = { initialDrawBatchSize: 8 };

/** The list draws one row a key and leaves a gap for any other: the second entry of a kind gets its number behind it. */
function useOwnKeys<Item>({ data, keyExtractor }: Pick<PagedListProps<Item>, 'data' | 'keyExtractor'>) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: most callers write it anew each time, and it says the same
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

/** A long list that draws only the rows in sight and asks for further pages as its end comes near. */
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
  // Rows that haven't changed are drawn anew for the colours of another school alone.
  const colors = `${UserStyle.primary} ${UserStyle.secondary}`;
  const renderRow = useMemo<typeof renderItem>(
    () => renderItem && (row => <Fragment key={colors}>{renderItem(row)}</Fragment>),
    [renderItem, colors],
  );
  const reachEnd = () => {
    ends.count += 1;
    if (ends.count <= MOST_ENDS) onLoadMore?.();
  };
  // An empty list reports no end.
  const endOfNothing = !data?.length && canLoadMore(more) && !refreshing && shown;
  const reachEndOfNothing = useEffectEvent(reachEnd);
  useEffect(() => {
    if (endOfNothing) reachEndOfNothing();
  }, [endOfNothing]);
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
