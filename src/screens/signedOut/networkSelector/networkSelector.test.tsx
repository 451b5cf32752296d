import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { FlatList } from 'react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { afterAction, StoreManager } from '@/core/store/StoreManager';
import { NetworkSelectorScreen } from './NetworkSelectorScreen';

jest.mock('@/ui/components/lists/PagedList', () => ({ PagedList: (props: any) => mockList(props) }));
const mockList = ({ hasMore, onLoadMore, ...list }: any) => (
  <FlatList testID="schools" {...list} onEndReached={hasMore ? onLoadMore : undefined} />
);

let pendingRequests: {
  query: { q: string; pageNdx: number };
  reply: (data: any) => void;
  refuse: (error: any) => void;
}[] = [];
const requests = () => pendingRequests.map(({ query }) => `${query.q}:${query.pageNdx}`);
const page = (text: string, from: number, count: number, totalCount: number, pageIndex = 0) => ({
  networkList: Array.from({ length: count }, (_, at) => ({ id: `${text}${from + at}`, name: `${text} ${from + at}` })),
  totalCount,
  pageSize: 40,
  pageIndex,
});
const answer = (at: number, data: object) => act(async () => pendingRequests[at]!.reply(data));
const endOfList = () => act(async () => screen.getByTestId('schools').props.onEndReached?.());
const type = (text: string) => fireEvent.changeText(screen.getByPlaceholderText('Type something to search..'), text);
const waitForDebounce = () => act(async () => void jest.advanceTimersByTime(300));
const rows = () => screen.getByTestId('schools').props.data.map(({ name }: { name: string }) => name);

beforeEach(() => {
  pendingRequests = [];
  jest.useFakeTimers();
  jest.spyOn(ApiService, 'post').mockImplementation(() => {});
  jest.spyOn(ApiService, 'get').mockImplementation((_path: string, query: any, reply: any, refuse: any) => {
    pendingRequests.push({ query, reply, refuse });
  });
  const Screen = NetworkSelectorScreen as any;
  render(
    <Provider store={StoreManager.getStore()}>
      <Screen
        route={{ params: { navParams: { sourceRouteName: 'APP_LOGIN', selectedItem: { id: 'A1', name: 'A 1' } } } }}
      />
    </Provider>,
  );
});
afterEach(() => jest.useRealTimers());

test('loads the last of 41 schools with a second request, and then stops', async () => {
  await answer(0, page('A', 1, 40, 41));
  await endOfList();
  await answer(1, page('A', 41, 1, 41, 1));
  await endOfList();
  expect(requests()).toEqual([':0', ':1']);
  expect(rows()).toHaveLength(41);
});

test('searches after a pause in typing, and ignores replies to an earlier search', async () => {
  await answer(0, page('A', 1, 40, 80));
  type('b');
  type('bc');
  type('');
  await waitForDebounce();
  expect(requests()).toEqual([':0']);

  await endOfList();
  type('b');
  await waitForDebounce();
  fireEvent(screen.getByPlaceholderText('Type something to search..'), 'submitEditing');
  expect(requests()).toEqual([':0', ':1', 'b:0']);
  await answer(2, page('B', 1, 2, 2));
  await answer(1, page('A', 41, 40, 80, 1)); // belongs to the earlier search
  expect(rows()).toEqual(['B 1', 'B 2']);
});

test('passes the chosen school to the page that opened the list, unless it was chosen before', async () => {
  const choices: unknown[] = [];
  afterAction(({ networkObj, targetScreenRouterName: page }) => networkObj && choices.push([networkObj, page]));
  await answer(0, page('A', 1, 3, 3));
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent('A 1');
  for (const name of ['A 1', 'A 3']) fireEvent.press(screen.getByText(name));
  expect(choices).toEqual([[{ id: 'A3', name: 'A 3' }, 'APP_LOGIN']]);
});

test('shows an error instead of an empty result when a search fails, and can repeat the search', async () => {
  type('x');
  await waitForDebounce();
  await act(async () => pendingRequests[1]!.refuse({ code: 1, message: 'No line.' }));
  expect(screen.getByText('No line.')).toBeTruthy();
  expect(screen.queryByText('No Search Result')).toBeNull();
  fireEvent.press(screen.getByText('Try Again'));
  await answer(2, page('X', 0, 0, 0));
  expect(screen.getByText('No Search Result')).toBeTruthy();
});
