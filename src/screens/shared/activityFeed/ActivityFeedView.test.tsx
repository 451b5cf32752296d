/*
 * Runs the feed with a store against a server that the tests play themselves. The spies on
 * `ApiService` put each call into `last`, with its input and with functions that let it succeed or
 * fail. A test acts as the user, checks the input, and then answers whenever it likes, so it can
 * also answer late or out of order. Toasts and alerts go into arrays, where the tests read them or
 * press their buttons.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { type AlertRequest, mountHost } from '@/core/prompts';
import { StoreManager } from '@/core/store/StoreManager';
import { ImagePickerHelper } from '@/ui/components/media/ImagePickerHelper';
import { ActivityFeedView } from './ActivityFeedView';
import { photoRows } from './photoRows';
import type { ActivityFeedItem, ActivityFeedVm } from './records';
import { ZoomablePhoto } from './ZoomablePhoto';

// With real timers, the list would still measure its rows after the test.
jest.useFakeTimers();
// `FlatList` renders up to 50 rows at once, so the posts of a test are there without layout or
// scrolling. Jest moves this call above the imports, which is why the factory has to `require`
// what it needs.
jest.mock('@shopify/flash-list', () => {
  const { FlatList } = require('react-native');
  return { FlashList: (props: any) => <FlatList {...props} initialNumToRender={50} /> };
});

const toasts: string[] = [];
mountHost('toast', { show: ({ text }) => void toasts.push(text!), hide: () => {} });
/**
 * Unlike `toasts`, this isn't emptied before each test, so only its last element is of interest.
 */
const alerts: AlertRequest[] = [];
mountHost('alert', { show: request => void alerts.push(request) });
/**
 * Presses a button of the latest alert. A missing alert or button makes the test fail, while a
 * button without `onPress` does nothing.
 */
const choose = (text: string) =>
  act(() =>
    alerts
      .at(-1)!
      .buttons.find(button => button.text === text)!
      .onPress?.(),
  );

/**
 * A post by Ann that may be deleted and replied to. `activity` replaces whole fields, so a test
 * that passes `messageContent` also loses the content ID 900. The date follows from the ID: post 2
 * was created on `2026-01-02`.
 */
const item = (id: number | string, activity = {}): ActivityFeedItem => ({
  id,
  createdTime: `2026-01-0${id}`,
  activityObj: {
    id,
    activityType: 1,
    creatorName: 'Ann',
    createTime: '2020-01-01T09:00:00',
    canDeleteActivity: true,
    allowReply: true,
    commentsCount: 0,
    latestCommentList: [],
    messageContent: { contentId: 900, messageBody: `Post ${id}` },
    ...activity,
  },
});
/**
 * The page size of 5 and the upload path turn up again in the inputs that the tests expect.
 */
const feed = (...activityFeedList: ActivityFeedItem[]): ActivityFeedVm => ({
  activityFeedList,
  showMore: false,
  isUserCanPostActivity: true,
  displayActivityCount: 5,
  uploadPath: 'Feed/7',
});

/**
 * `more` adds fields to the error, such as `isUnreachable` for a reply that got lost.
 */
type Reply = { input: any; succeed: (data?: unknown) => void; fail: (more?: object) => void };
/**
 * Holds the latest call for each name. A further call replaces the earlier one, so a test that
 * wants to answer both must keep the first.
 */
let last: Record<string, Reply>;
beforeEach(() => {
  last = {};
  toasts.length = 0;
  // The callbacks run inside `act`, so that the screen is up to date when the next line of a test
  // looks at it.
  const recordCall = (name: string, input: unknown, onSuccess: any, onFailure: any) => {
    last[name] = {
      input,
      succeed: data => act(() => onSuccess(data)),
      fail: more => act(() => onFailure({ message: 'No', ...more })),
    };
  };
  // The last part of the path is the name of the call, as in `last.getactivitymessage`.
  jest
    .spyOn(ApiService, 'post')
    .mockImplementation((path, input, ...callbacks) =>
      recordCall(path.split('/').at(-1)!, input, ...(callbacks as [any, any])),
    );
  // This call takes a form instead of a path, so it gets a fixed name. The two sizes before the
  // callbacks are ignored.
  jest
    .spyOn(ApiService, 'postFileToServer')
    .mockImplementation(async (form, _w, _h, ...callbacks) => recordCall('upload', form, ...(callbacks as [any, any])));
});

const onSync = jest.fn();
/**
 * Without `viewModel`, the feed is empty until the test answers `getactivitymessage`. With one,
 * its posts are there at once, and the feed loads them again all the same.
 */
const open = (viewModel?: ActivityFeedVm, showCreateCornerButton = false) =>
  render(
    <Provider store={StoreManager.getStore()}>
      <ActivityFeedView
        entityId="7"
        entityType={11}
        schoolId="n1"
        enableReply
        viewModel={viewModel}
        showCreateCornerButton={showCreateCornerButton}
        onSyncActivityViewModel={onSync}
      />
    </Provider>,
  );

test('loads more posts at the end of a feed, and passes all posts to the parent when the feed closes', () => {
  const { unmount } = open();
  expect(last.getactivitymessage!.input).toEqual({
    tagType: 11,
    tagId: '7',
    moreActivityCount: 10,
    alreadyShowCount: 0,
  });
  // Post 2 has a type that the list leaves out. It still counts for paging: the next request says
  // that 2 posts are shown, and carries the date of post 2.
  last.getactivitymessage!.succeed({ ...feed(item(1), item(2, { activityType: 2 })), showMore: true });
  expect(screen.queryByText('Post 2')).toBeNull();
  act(() => screen.UNSAFE_getByType(require('react-native').FlatList).props.onEndReached());
  expect(last.getactivitymessage!.input).toMatchObject({
    moreActivityCount: 5,
    alreadyShowCount: 2,
    lastActivityDate: '2026-01-02',
  });
  // Somebody has posted since, so the next page begins with a post that is shown already.
  last.getactivitymessage!.succeed(feed(item(2), item(3)));
  unmount();
  // Post 2 came twice but is kept once, and the parent gets it although the list hides it.
  expect(onSync.mock.lastCall[0].activityFeedList.map(({ id }: ActivityFeedItem) => id)).toEqual([1, 2, 3]);
});

const comment = (id: number) => ({
  id,
  creatorName: 'Bo',
  commentTime: `2020-02-0${id}T09:00:00`,
  commentText: `Reply ${id}`,
  canDelete: true,
});

test('adds a sent comment to those of others, and keeps an unfinished one', () => {
  open(feed(item(1, { commentsCount: 3, latestCommentList: [1, 2, 3].map(comment) }), item(2)));
  // The index is that of the reply button on the screen, from top to bottom.
  const write = (index: number, text: string) => {
    fireEvent.press(screen.getAllByLabelText('Input Replies')[index]!);
    fireEvent.changeText(screen.getByPlaceholderText('Input Replies'), text);
  };
  const send = (text: string) => fireEvent(screen.getByDisplayValue(text), 'submitEditing');
  write(0, 'Reply 5');
  send('Reply 5');
  last.addactivitycomment!.succeed(comment(5));
  // Somebody else has written comment 4 in the meantime. The server sends only the latest three of
  // 5, and the feed must join them to the comments 1 and 2 that it has already.
  const now = item(1, { commentsCount: 5, latestCommentList: [3, 4, 5].map(comment) });
  last.getactivitymessage!.succeed(feed(item(0), now));
  // The second child of the line is the comment's text, after the name.
  expect(screen.getAllByText(/^Bo: Reply/).map(({ props }) => props.children[1])).toEqual(
    [1, 2, 3, 4, 5].map(id => `Reply ${id}`),
  );
  // The reply had only the posts 0 and 1. Post 2 was at hand before and has to stay below them.
  expect(screen.getAllByText(/^Post/).map(({ props }) => props.children)).toEqual(['Post 0', 'Post 1', 'Post 2']);

  write(0, 'Reply 6');
  send('Reply 6');
  // The user starts another comment before the reply for the first one arrives. That reply must
  // not close the input, because the post and the text are no longer those that were sent.
  write(1, 'Half a');
  last.addactivitycomment!.succeed(comment(6));
  expect(screen.getByDisplayValue('Half a')).toBeTruthy();
});

test('expands, counts and deletes comments', () => {
  // One post has a string as its ID and the other a number, as both have to work. The first has 3
  // of its 4 comments at hand, so it offers to expand.
  open(feed(item('4', { commentsCount: 4, latestCommentList: [1, 2, 3].map(comment) }), item(5)));
  expect(screen.root).toHaveTextContent(
    /^Ann01\/01\/2020Post 44 CommentsExpand02\/01\/2020Bo: Reply 102\/02\/2020Bo: Reply 2/,
  );
  fireEvent.press(screen.getByText('Expand'));
  // Now 4 of 4 are at hand, which is more than the latest three, so the link folds.
  last.loadactivitycomments!.succeed([0, 1, 2, 3].map(comment));
  expect(screen.getByText('Collapse')).toBeTruthy();

  const replyTo = (index: number, text: string) => {
    fireEvent.press(screen.getAllByLabelText('Input Replies')[index]!);
    const field = screen.getByPlaceholderText('Input Replies');
    fireEvent.changeText(field, text);
    fireEvent(field, 'submitEditing');
  };
  // An empty comment only gives a toast, and no call is made.
  replyTo(1, '');
  expect(last.addactivitycomment).toBeUndefined();
  replyTo(1, 'Hello');
  // The ID of the post goes out as a string here, although the post has the number 5. Deleting a
  // comment below sends the number.
  expect(last.addactivitycomment!.input).toEqual({ activityId: '5', commentContent: 'Hello', commentType: 1 });
  last.addactivitycomment!.fail();
  // After a failure the input stays open with its text, so the user can send it again.
  expect(screen.getByDisplayValue('Hello')).toBeTruthy();
  fireEvent(screen.getByDisplayValue('Hello'), 'submitEditing');
  last.addactivitycomment!.succeed({ ...comment(9), commentText: 'Hello' });
  expect(screen.queryByDisplayValue('Hello')).toBeNull();
  expect(screen.getByText('1 Comment')).toBeTruthy();

  // The last button on the screen belongs to the new comment, since its post is the last one.
  fireEvent.press(screen.getAllByLabelText('Delete').at(-1)!);
  choose('Yes');
  expect(last.deleteactivitycomment!.input).toEqual({ activityId: 5, id: 9 });
  last.deleteactivitycomment!.succeed();
  // The plural begins at 2, so none at all reads "0 Comment".
  expect(screen.getByText('0 Comment')).toBeTruthy();
  // The toasts in the order of the steps: the empty comment, the failed one, the sent one and the
  // deleted one.
  expect(toasts).toEqual(['You should input something to post!', 'No', 'Post Success!', 'Delete Success!']);
});

test('opens the photo that the user taps', () => {
  const messagePhotoList = Array.from({ length: 10 }, (_, index) => ({ imageUrl: `https://site.test/${index + 1}` }));
  open(feed(item(1, { messageContent: { messageBody: '', messagePhotoList } })));
  // The label is the author's name and the photo's position. Position 5 is index 4, which the
  // viewer has to show as 5 of 10.
  fireEvent.press(screen.getByLabelText('Ann 5'));
  // `getByText` throws if nothing matches, so the line is a check without `expect`.
  screen.getByText('5 / 10');
  expect(screen.UNSAFE_getByType(ZoomablePhoto).props.source).toBe('https://site.test/5');
});

test('shows new posts of others when a feed opens again', () => {
  open(feed(item(1)));
  // The first line has shown the stored feed, and this is the reply to the load that follows by
  // itself.
  last.getactivitymessage!.succeed(feed(item(2), item(1)));
  expect(screen.getByText('Post 2')).toBeTruthy();
});

test('asks before deleting a post, but not before forbidding replies', () => {
  open(feed(item(1)));
  const openMenu = () => fireEvent.press(screen.getByLabelText('Menu'));
  openMenu();
  // The menu offers the opposite of the current setting, and `item` allows replies.
  choose("Don't Allow Replies");
  expect(last.setactivityreplying!.input).toEqual({ activityId: 1, allowReply: false });
  last.setactivityreplying!.succeed();
  expect(screen.queryByLabelText('Input Replies')).toBeNull();
  openMenu();
  choose('Delete');
  // "Delete" in the menu only opens the question. The call waits for "Yes".
  expect(last.deleteactivitymessage).toBeUndefined();
  choose('Yes');
  // `id` is the ID of the content, not that of the post.
  expect(last.deleteactivitymessage!.input).toEqual({ activityId: 1, activityType: 1, id: 900 });
  last.deleteactivitymessage!.succeed();
  expect(screen.getByText('No Activity Here')).toBeTruthy();
});

test("asks members of other schools to join the feed's school before they post", () => {
  const navigate = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
  open({ ...feed(), isUserCanPostActivity: false });
  expect(screen.queryByLabelText('Post Activity')).toBeNull();
  screen.unmount();
  // The same feed again, but now the page wants the button even for those who may not post yet.
  open({ ...feed(), isUserCanPostActivity: false }, true);
  fireEvent.press(screen.getByLabelText('Post Activity'));
  choose('OK');
  const school = { networkId: 'n1', needReset: true };
  expect(navigate).toHaveBeenLastCalledWith('reset', 'APP_NETWORK_JOIN_NETWORK', school);
});

test('sends a post after its photos are uploaded, and keeps the text when sending fails', async () => {
  // Stands in for the picker and returns one file at once. The `uri` is the same each time, so the
  // feed can't tell the uploads apart by it.
  jest
    .spyOn(ImagePickerHelper, 'handleUploadPhoto')
    .mockImplementation((_options, onPicked) => onPicked({ files: [{ uri: 'same', fileName: 'a.png' }] }));
  open(feed());
  const write = () => {
    fireEvent.press(screen.getByLabelText('Post Activity'));
    return screen.getByPlaceholderText(/^Post message/);
  };
  // The `act` is awaited so that pending promises can run before the call is read. Returning it
  // lets the test keep three uploads at the same time.
  const pick = async () => {
    await act(async () => fireEvent.press(screen.getByLabelText('Select a Photo')));
    return last.upload!;
  };
  const send = () => fireEvent.press(screen.getByText('Post'));
  fireEvent.changeText(write(), 'Hi');
  // The same picture three times. The second upload ends before the first, and the third one fails.
  const [one, two, three] = [await pick(), await pick(), await pick()];
  const { Filedata: file, ...fields } = Object.fromEntries(one.input);
  expect([file.name, fields]).toEqual(['a.png', { UploadType: '0', folder: '/Feed/7' }]);
  // The data has two strings. The second is the path that the post and `deletefile` use later.
  two.succeed({ data: ['http://two', '/two'] });
  three.fail();
  send();
  // The first upload is still running, so pressing "Post" must not send anything.
  expect(last.sendactivitymessage).toBeUndefined();
  one.succeed({ data: ['http://one', '/one'] });
  send();
  // The paths are in the order in which the photos were picked, although the second upload ended
  // first. The failed third one is left out.
  const sent = {
    activityTags: [{ id: '7-11', name: 'CurrentTag' }],
    currentTagId: '7',
    currentTagType: 11,
    schoolId: 'n1',
    messageBody: 'Hi',
    photoUrls: '/one|/two',
    allowreply: true,
    // The server expects these fields. A feed doesn't use them.
    messageSubject: '',
    attachedFileUrls: '',
    videoUrl: '',
    sendtoUrl: '',
    recipientsList: [],
    sendEmail: false,
    sendText: false,
    sendTwitter: false,
    sendFacebook: false,
    facebookAccessToken: '',
    facebookMessageText: '',
    selectedFacebookAccountIds: '',
  };
  expect(last.sendactivitymessage!.input).toEqual(sent);
  last.sendactivitymessage!.fail();
  expect(screen.getByDisplayValue('Hi')).toBeTruthy();
  fireEvent(screen.getByRole('switch'), 'valueChange', false);
  // Removes the first photo, so only `/two` is left for the second attempt.
  fireEvent.press(screen.getAllByLabelText('Delete')[0]!);
  expect(last.deletefile!.input).toEqual({ filePath: '/one' });
  last.deletefile!.succeed();
  send();
  expect(last.sendactivitymessage!.input).toEqual({ ...sent, allowreply: false, photoUrls: '/two' });
  last.sendactivitymessage!.succeed({ activityVo: item(8) });
  expect(screen.getByText('Post 8')).toBeTruthy();
  // Opens the form again after the success, to see that the old text is gone.
  expect(write().props.value).toBe('');
});

test("recognizes the member's own post after a lost reply, but not another member's post with the same text", () => {
  open(feed(item(1)));
  fireEvent.press(screen.getByLabelText('Post Activity'));
  fireEvent.changeText(screen.getByPlaceholderText(/^Post message/), 'Hi');
  // The server may have stored the post although its reply got lost, so the feed is loaded again
  // to find out.
  const sendAndLoseReply = () => {
    fireEvent.press(screen.getByText('Post'));
    last.sendactivitymessage!.fail({ isUnreachable: true });
  };
  const messageContent = { messageBody: 'Hi' };
  // Post 2 has the same text, but the member can't delete it, so it must be someone else's.
  const others = [item(2, { messageContent, canDeleteActivity: false }), item(1)];
  sendAndLoseReply();
  last.getactivitymessage!.succeed(feed(...others));
  // The text is still there to be sent again, and the toast has the message of the failure.
  screen.getByDisplayValue('Hi');
  expect(toasts).toEqual(['No']);
  sendAndLoseReply();
  // Post 3 has the text and can be deleted, so it counts as the member's own. The form closes as
  // after a normal success.
  last.getactivitymessage!.succeed(feed(item(3, { messageContent }), ...others));
  expect(screen.queryByDisplayValue('Hi')).toBeNull();
  expect(toasts).toEqual(['No', 'Post Success!']);
});

test("recognizes the member's own comment after a lost reply, but not another member's comment with the same text", () => {
  const others = { ...comment(1), commentText: 'Hi', canDelete: false };
  open(feed(item(1, { commentsCount: 1, latestCommentList: [comment(0)] })));
  fireEvent.press(screen.getByLabelText('Input Replies'));
  fireEvent.changeText(screen.getByPlaceholderText('Input Replies'), 'Hi');
  const sendAndLoseReply = () => {
    fireEvent(screen.getByDisplayValue('Hi'), 'submitEditing');
    last.addactivitycomment!.fail({ isUnreachable: true });
  };
  sendAndLoseReply();
  // For a comment, the feed looks through the comments of the post instead of loading the posts.
  last.loadactivitycomments!.succeed([comment(0), others]);
  sendAndLoseReply();
  // Comment 2 differs from that of the other member only in its ID, its time and `canDelete`, and
  // this time the input closes.
  last.loadactivitycomments!.succeed([comment(0), others, { ...comment(2), commentText: 'Hi' }]);
  expect(screen.queryByDisplayValue('Hi')).toBeNull();
  // The server now counts a single comment. `getByText` fails if several match, so comment 2 has
  // to be gone.
  last.getactivitymessage!.succeed(feed(item(1, { commentsCount: 1, latestCommentList: [others] })));
  screen.getByText('Bo: Hi');
  // The member can't delete another member's comment.
  expect(screen.queryByLabelText('Delete')).toBeNull();
});

test.each([
  [1, [1], 160, false],
  [4, [3, 1], 120, false],
  [9, [3, 3, 3], 100, false],
  [10, [3, 3, 3], 100, true],
])('shows %d photos in rows (photos in each row: %j)', (count, lengths, height, hasMore) => {
  // The photos are all `undefined`, since only the lengths of the rows matter. Of 10 photos, 9 are
  // in rows and `hasMore` stands for the rest.
  const rows = photoRows(Array.from({ length: count }));
  expect([rows.rows.map(row => row.length), rows.height, rows.hasMore]).toEqual([lengths, height, hasMore]);
});
