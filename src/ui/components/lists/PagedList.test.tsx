/*
 * Checks when a PagedList asks for another page, how it treats repeated keys, and when it has a
 * refresh control. The tests call the handlers that the list passes to FlashList and
 * RefreshControl, because no real scrolling or pulling happens here. Each rerender stands for a
 * new state of the owner, and the mock's call count shows whether that state led to a request.
 */
import { FlashList } from '@shopify/flash-list';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { RefreshControl, Text } from 'react-native';
import { PagedList, type PagedListProps } from './PagedList';

// The list still measures its rows by timers after the test has ended.
jest.useFakeTimers();

test('requests one page at a time, and after a failure only when the user retries', () => {
  const onLoadMore = jest.fn();
  const list = (props: Partial<PagedListProps<number>>) => (
    <PagedList data={[1]} renderItem={() => null} hasMore onLoadMore={onLoadMore} {...props} />
  );
  // The list passes no `onEndReached` while it may not load, so the optional call then does
  // nothing.
  const reachEnd = () => screen.UNSAFE_getByType(FlashList).props.onEndReached?.();
  const { rerender } = render(list({}));
  reachEnd();
  expect(onLoadMore).toHaveBeenCalledTimes(1);

  rerender(list({ loadingMore: { isExecuting: true } }));
  reachEnd();
  rerender(list({ loadingMore: { isExecuting: false, error: { message: 'No' } } }));
  reachEnd();
  expect(onLoadMore).toHaveBeenCalledTimes(1);
  // The retry button calls `onLoadMore` directly, so it works although the end handler is withheld
  // after a failure.
  fireEvent.press(screen.getByText('Try Again'));
  expect(onLoadMore).toHaveBeenCalledTimes(2);

  rerender(list({ hasMore: false }));
  reachEnd();
  expect(onLoadMore).toHaveBeenCalledTimes(2);
});

test('requests more pages until an empty list has a row', () => {
  const onLoadMore = jest.fn();
  const list = (props: Partial<PagedListProps<number>>) => (
    <PagedList data={[]} renderItem={() => null} hasMore onLoadMore={onLoadMore} loadedCount={10} {...props} />
  );
  const { rerender } = render(list({ refreshing: true }));
  expect(onLoadMore).toHaveBeenCalledTimes(0);
  // No longer refreshing, the empty list now makes its first request by an effect, without any end
  // being reached.
  rerender(list({}));
  rerender(list({ loadingMore: { isExecuting: true } }));
  expect(onLoadMore).toHaveBeenCalledTimes(1);
  // This page added entries but no row. The changed `loadedCount` is what triggers the next
  // request.
  rerender(list({ loadedCount: 20 }));
  expect(onLoadMore).toHaveBeenCalledTimes(2);
  rerender(list({ loadedCount: 30, data: [1] }));
  expect(onLoadMore).toHaveBeenCalledTimes(2);
});

test('stops requesting pages after a few attempts without new rows, until the list is refreshed or changes', () => {
  const onLoadMore = jest.fn();
  const list = (data: string[]) => (
    <PagedList
      data={data}
      keyExtractor={key => key}
      renderItem={() => null}
      hasMore
      onLoadMore={onLoadMore}
      onRefresh={() => {}}
    />
  );
  const { rerender } = render(list(['a']));
  const reachEnds = (data: string[]) => {
    onLoadMore.mockClear();
    for (let time = 0; time < 9; time++) {
      // Each render gets a new array with equal content. The limit must hold even so, because it
      // depends on the row count, the first key and `hasMore`, not on the array's identity.
      rerender(list([...data]));
      act(() => screen.UNSAFE_getByType(FlashList).props.onEndReached());
    }
    return onLoadMore.mock.calls.length;
  };
  // Nine ends are reported, but only the first four lead to a request.
  expect(reachEnds(['a'])).toBe(4);
  expect(reachEnds(['a'])).toBe(0);
  act(() => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  expect(reachEnds(['a'])).toBe(4);
  // The number of rows is still one, so only the new first key starts the count again. In the next
  // line it is the number of rows.
  expect(reachEnds(['b'])).toBe(4);
  expect(reachEnds(['b', 'c'])).toBe(4);
});

test('renders a row for each entry when several have the same key', () => {
  // The list turns these into the keys a, b, a#2 and a#3.
  const data = [{ id: 'a' }, { id: 'b' }, { id: 'a' }, { id: 'a' }];
  render(
    <PagedList
      data={data}
      keyExtractor={({ id }) => id}
      renderItem={({ index }) => <Text>{`${index} is drawn`}</Text>}
    />,
  );
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.getAllByText(/is drawn/)).toHaveLength(4);
});

test('shows no refresh sign on iOS without `onRefresh`', () => {
  const list = (onRefresh?: () => void) => <PagedList data={[1]} renderItem={() => null} onRefresh={onRefresh} />;
  const { rerender } = render(list());
  expect(screen.UNSAFE_queryByType(RefreshControl)).toBeNull();
  rerender(list(() => {}));
  expect(screen.UNSAFE_getByType(RefreshControl)).toBeTruthy();
});
