import { FlashList } from '@shopify/flash-list';
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { UnknownAction } from 'redux';
import { NavigationService } from '@/core/navigation/NavigationService';
import { StoreManager } from '@/core/store/StoreManager';
import { answerAlert, calls, lastCall, openPage, press } from '@/testing/page';
import { messageSent, participantRemoved, subjectChanged } from '../broadcasts';
import { connected } from '../hubNotices';
import { SignalrHelper } from '../SignalrHelper';
import { ConversationListScreen } from './ConversationListScreen';

jest.mock('@/ui/components/drawer/DrawerX', () => ({ DrawerX: ({ children }: any) => children }));
// Shows the buttons of a row without a swipe.
jest.mock('@/ui/components/inputs/SwipeRow', () => ({
  SwipeRow: ({ actions, children }: any) => (
    <>
      {children}
      {actions(() => {})}
    </>
  ),
}));
jest.useFakeTimers();

const store = StoreManager.getStore();
const list = () => screen.UNSAFE_getByType(FlashList).props;
const reachEnd = () => act(async () => list().onEndReached?.());
const rows = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ conversationId: `c${index}`, subject: `S${index}`, createdBy: 'm2' }));
const receiveNotice = (notice: UnknownAction) => act(async () => store.dispatch(notice));

test('loads more conversations until it has all, and follows changes on other pages', async () => {
  const start = jest.spyOn(SignalrHelper, 'initialize').mockImplementation(() => {});
  const stop = jest.spyOn(SignalrHelper, 'attemptStop').mockImplementation(() => {});
  await openPage(ConversationListScreen);
  const lists = () => calls.filter(({ path }) => path === '/v3/conversation/list');
  const answer = (count: number) =>
    lists()
      .at(-1)!
      .succeed({ listVm: { conversationsList: rows(count), conversationsCount: 25 } });
  expect(start).toHaveBeenCalledTimes(1);
  await answer(10);
  await reachEnd();
  await lists().at(-1)!.fail(1);
  await act(async () => fireEvent.press(screen.getByText('Try Again')));
  await answer(20);
  await reachEnd();
  await answer(25);
  await reachEnd();
  expect(lists().map(({ input }) => input.Top)).toEqual([10, 20, 20, 30]);

  const createdOn = { dateTime: '2026-05-04T10:00:00' };
  await receiveNotice(messageSent({ conversationId: 'c3', message: 'Hi', createdOn }));
  await receiveNotice(subjectChanged({ conversationId: 'c3', newSubject: 'Tennis' }));
  expect(list().data[0]).toMatchObject({
    conversationId: 'c3',
    subject: 'Tennis',
    createdDate: 'May 4',
    lastestMessage: 'Hi',
  });
  await receiveNotice(participantRemoved({ conversationId: 'c3', memberId: 'm2', isCurUser: false }));
  expect(list().data).toHaveLength(25);
  await receiveNotice(participantRemoved({ conversationId: 'c3', memberId: 'm1', isCurUser: true }));
  expect(list().data).toHaveLength(24);

  const newChat = { subject: 'Ada', createdBy: 'm1' };
  await receiveNotice(messageSent({ conversationId: 'just begun', message: 'Hello', createdOn, newChat }));
  expect(list().data[0]).toMatchObject({ subject: 'Ada', lastestMessage: 'Hello' });

  // When a notice doesn't contain enough for the list, the list loads again.
  for (const notice of [messageSent({ conversationId: 'unlisted', message: 'Hi', createdOn }), connected()]) {
    const count = lists().length;
    await receiveNotice(notice);
    expect(lists()).toHaveLength(count + 1);
  }
  // The page retries, because there is no event when the server is available again.
  const reconnect = jest.spyOn(SignalrHelper, 'reconnect').mockImplementation(() => {});
  await act(async () => jest.advanceTimersByTime(60_000));
  expect(reconnect).toHaveBeenCalledTimes(1);
  screen.unmount();
  expect(stop).toHaveBeenCalled();
});

test('lists the conversations, and deletes only the chosen one, after asking', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await openPage(ConversationListScreen);
  const conversationsList = ['a', 'b', 'c'].map((id, at) => ({
    conversationId: `c ${id}`,
    subject: `Chat ${id}`,
    createdBy: id === 'c' ? 'm2' : 'm1',
    createdDate: `May ${at + 1}`,
    lastestMessage: `<b>Hi</b> ${id}`,
  }));
  await lastCall('conversation/list').succeed({ listVm: { conversationsList, conversationsCount: 3 } });
  expect(screen.root).toHaveTextContent(/Chat aHi aMay 1DeleteChat bHi bMay 2DeleteChat cHi cMay 3$/);
  await act(async () => fireEvent.press(screen.getByText('Chat b')));
  expect(navigate).toHaveBeenLastCalledWith('APP_CONVERSATION_CHAT', { conversationId: 'c b', subject: 'Chat b' });
  await press('Delete');
  expect(lastCall('remove')).toBeUndefined();
  await answerAlert('OK');
  expect(lastCall('remove').path).toBe('/v3/conversation/c%20b/remove');
  await lastCall('remove').succeed();
  expect(screen.getAllByText(/^Chat/).map(({ props }) => props.children)).toEqual(['Chat a', 'Chat c']);

  expect(screen.queryByText('New Conversation')).toBeNull();
  await press('Create New Conversation');
  screen.getByText('New Conversation');
  await press('Back');

  const search = () => screen.getByPlaceholderText('Search');
  await act(async () => fireEvent.changeText(search(), ' Ada '));
  await act(async () => fireEvent(search(), 'submitEditing'));
  expect(lastCall('conversation/search').input).toMatchObject({ text: 'Ada' });
});
