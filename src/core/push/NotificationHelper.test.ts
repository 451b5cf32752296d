import { AppState } from 'react-native';
import { pushService } from '@/platform/pushService';
import { NavigationService } from '../navigation/NavigationService';
import { setAppLoaded } from '../splash/appLoaded';
import { NotificationHelper } from './NotificationHelper';

jest.mock('@/platform/randomId', () => ({ randomId: () => 'device' }));
jest.mock('../AppConfig', () => ({ AppConfig: { PUSH_APP_ID: 'push', PREMIUM_APP_ID: 'school' } }));
const navigate = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});

test('registers the device at each sign-in, and turns notifications off at a sign-out', async () => {
  const enable = jest.spyOn(pushService, 'setEnabled');
  const register = jest.fn();
  NotificationHelper.initialize();
  await NotificationHelper.subscribe(register);
  const { deviceId } = NotificationHelper.registration;
  expect(deviceId).toBe('device');
  expect(register).toHaveBeenCalledWith(0, deviceId, 'school', 'ios');
  expect(enable).toHaveBeenLastCalledWith(true);

  NotificationHelper.unsubscribe();
  expect(enable).toHaveBeenLastCalledWith(false);
  expect(NotificationHelper.registration).toEqual({ pusherType: 0, deviceId });

  await NotificationHelper.subscribe(register);
  expect(register).toHaveBeenCalledTimes(2);
  expect(register).toHaveBeenLastCalledWith(0, deviceId, 'school', 'ios');

  // The user signs out before the push service replies: the device isn't registered.
  const late = NotificationHelper.subscribe(register);
  NotificationHelper.unsubscribe();
  await late;
  expect(register).toHaveBeenCalledTimes(2);
  expect(enable).toHaveBeenLastCalledWith(false);
});

test('opens the page of a tapped notification after the sign-in and the start-up', async () => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  NotificationHelper.unsubscribe();
  pushService.tap({ type: 1, extraData: { id: 8 } });
  await NotificationHelper.subscribe(jest.fn());
  jest.advanceTimersByTime(2000);
  expect(navigate).not.toHaveBeenCalled();
  setAppLoaded(true);
  jest.advanceTimersByTime(500);
  expect(navigate.mock.calls).toEqual([['push', 'APP_CONVERSATION_CHAT', { conversationId: 8 }]]);
  jest.useRealTimers();

  navigate.mockClear();
  pushService.tap({ type: 4, extraData: { networkId: 'n', messageHistoryId: 3 } });
  pushService.tap({ type: 5, extraData: { id: 0 } });
  pushService.tap({ type: 5, extraData: { id: 2, initiatorTeamId: 3, acceptorTeamId: 4 } });
  pushService.tap({ type: 2, extraData: null });
  pushService.tap(null);
  expect(navigate.mock.calls).toEqual([
    ['push', 'APP_NETWORK_VIEW_MC_MESSAGE', { networkId: 'n', messageHistoryId: 3 }],
    ['push', 'APP_TEAM_CHALLENGE_TEAM', { action: 1, challengeId: 2, initiatorTeamId: 3, acceptorTeamId: 4 }],
    ['push', 'APP_ME_PENDING_REQUESTS', undefined],
    ['push', 'APP_ME_PENDING_REQUESTS', undefined],
  ]);

  jest.spyOn(NavigationService, 'getCurrentScreenRouterName').mockReturnValue('APP_CONVERSATION_CHAT');
  const change = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  pushService.tap({ type: 1, extraData: { id: 9 } });
  expect(change.mock.calls).toEqual([['APP_CONVERSATION_CHAT', { conversationId: 9 }]]);
});

test('stores each read message once, newest first, even if two are read at the same time', async () => {
  const read = (id: number) =>
    NotificationHelper.setStoreNotificationMessageData({ id, type: 1, message: `${id}`, extraData: '{}', addedOn: '' });
  expect(await NotificationHelper.getStoredNotificationMessageList()).toEqual({});
  read(1);
  read(2);
  read(1);
  expect(await NotificationHelper.getStoredNotificationMessageList()).toMatchObject([{ id: 1 }, { id: 2 }]);
  NotificationHelper.setNotificationMessageListData([]);
  expect(await NotificationHelper.getStoredNotificationMessageList()).toEqual([]);
});

test('keeps read messages after a sign-out, and deletes them when another member signs in', async () => {
  await NotificationHelper.deleteMessagesOfOthers('m1');
  NotificationHelper.setStoreNotificationMessageData({ id: 1, type: 1, message: '', extraData: '{}', addedOn: '' });
  NotificationHelper.unsubscribe();
  await NotificationHelper.deleteMessagesOfOthers('m1');
  expect(await NotificationHelper.getStoredNotificationMessageList()).toHaveLength(1);
  await NotificationHelper.deleteMessagesOfOthers('m2');
  expect(await NotificationHelper.getStoredNotificationMessageList()).toEqual({});
});
