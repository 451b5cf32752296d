import { Linking, Platform } from 'react-native';
import { NavigationService } from '../navigation/NavigationService';
import { type AlertRequest, mountHost } from '../prompts';
import { SessionActionTypes } from '../session/actionTypes';
import { StoreManager } from '../store/StoreManager';
import { readCallUp } from './callUp';

jest.mock('../navigation/NavigationService', () => ({
  NavigationAction: { RESET: 'reset' },
  NavigationService: {
    getCurrentScreenRouterName: jest.fn(),
    navigateToPage: jest.fn(),
    navigateByAction: jest.fn(),
    refreshCurrentPageWithParam: jest.fn(),
  },
}));
const navigation = jest.mocked(NavigationService);
const nextTick = () => new Promise(resolve => setTimeout(resolve));

const LINK = 'tovenmark://open?voruDeVuz=';

test.each([
  ['01', { callUpType: 1 }, 'APP_ME_PENDING_REQUESTS'],
  ['2&teamId=5', { callUpType: 2, teamId: '5' }, 'APP_TEAM_TEAM_FORMS'],
  ['3&complete=true&orderid=77', { callUpType: 3, orderId: '77', complete: 'true' }, 'APP_ME_MAKE_PAYMENT'],
  [
    '4&semail=a%40b.test&sexpiration=9&stoken=t%2B1#top',
    { callUpType: 4, email: 'a@b.test', expiration: '9', token: 't+1' },
    'APP_LOGIN',
  ],
  ['5&email=a&expiration=9', { callUpType: 5, email: 'a', expiration: '9', token: undefined }, 'APP_LOGIN'],
  [
    '6&AID=1&MemberID=2&Expiration=3&token=4',
    { callUpType: 6, aid: '1', memberId: '2', expiration: '3', token: '4' },
    'APP_LOGIN',
  ],
])('reads a link with voruDeVuz=%s', (query, record, route) => {
  expect(readCallUp(LINK + query)).toMatchObject({ callUpParam: { fromVoruDeVuz: true, ...record }, route });
});

test.each(['', '0', '7', 'abc', '2', '3&complete=true&orderid=', '4&semail=a', '5&semail=a&sexpiration=1'])(
  'ignores a link with voruDeVuz=%s',
  query => expect(readCallUp(LINK + query)).toBeUndefined(),
);

test('opens links only after start-up, and passes later ones to the visible page', async () => {
  const { VoruDeVuzHelper } = require('./VoruDeVuzHelper');
  let receive = (_event: { url: string }) => {};
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(`${LINK}1`);
  jest.spyOn(Linking, 'addEventListener').mockImplementation((_type, listener) => {
    receive = listener;
    return { remove: jest.fn() } as any;
  });
  navigation.getCurrentScreenRouterName.mockReturnValue('APP_LOGIN');

  VoruDeVuzHelper.initialize();
  receive({ url: `${LINK}5&email=a&expiration=1&token=t` });
  await nextTick();
  expect(navigation.navigateToPage).not.toHaveBeenCalled();

  // The sign-in page may not be mounted yet. New data for it would be lost.
  VoruDeVuzHelper.release();
  expect(navigation.refreshCurrentPageWithParam).not.toHaveBeenCalled();
  expect(navigation.navigateByAction).toHaveBeenCalledWith('reset', 'APP_LOGIN', {
    callUpParam: expect.objectContaining({ token: 't' }),
  });
  expect(navigation.navigateToPage).toHaveBeenCalledTimes(1);

  // The root mounts again and gets the same start link again.
  VoruDeVuzHelper.uninitialize();
  VoruDeVuzHelper.initialize();
  await nextTick();
  VoruDeVuzHelper.release();
  expect(navigation.navigateToPage).toHaveBeenCalledTimes(1);

  navigation.getCurrentScreenRouterName.mockReturnValue('APP_TEAM_TEAM_FORMS');
  receive({ url: `${LINK}2&teamId=5` });
  expect(navigation.refreshCurrentPageWithParam).toHaveBeenCalledWith({
    teamId: '5',
    callUpParam: { fromVoruDeVuz: true, callUpType: 2, teamId: '5' },
  });
});

test('asks a signed-in member before a link signs in another one', () => {
  const { VoruDeVuzHelper } = require('./VoruDeVuzHelper');
  const signIn = (userId?: string) =>
    StoreManager.getStore().dispatch({ type: SessionActionTypes.GET_STORED_TOKEN_SUCCESS, data: { userId } });
  let receive = (_event: { url: string }) => {};
  jest.spyOn(Linking, 'addEventListener').mockImplementation((_type, listener) => {
    receive = listener;
    return { remove: jest.fn() } as any;
  });
  const alerts: AlertRequest[] = [];
  mountHost('alert', { show: request => void alerts.push(request) });
  navigation.getCurrentScreenRouterName.mockReturnValue('APP_TEAM');
  navigation.navigateByAction.mockClear();
  VoruDeVuzHelper.initialize();
  VoruDeVuzHelper.release();

  signIn('m1');
  const links = [
    '4&semail=b@c.test&sexpiration=9&stoken=t',
    '5&email=b@c.test&expiration=9&token=t',
    '6&AID=1&MemberID=2',
    '6&AID=1&MemberID=m1', // the member's own link
  ];
  for (const link of links) receive({ url: LINK + link });
  expect(navigation.navigateByAction).not.toHaveBeenCalled();
  expect(alerts.map(({ message }) => message?.includes('b@c.test'))).toEqual([true, true, false]);
  expect(alerts[0]!.buttons[0]).toEqual({ text: 'Cancel', style: 'cancel' });
  alerts[0]!.buttons[1]!.onPress!();
  expect(navigation.navigateByAction).toHaveBeenCalledWith('reset', 'APP_LOGIN', expect.anything());

  signIn('guest');
  receive({ url: LINK + links[1] });
  expect(alerts).toHaveLength(3);
});

test('opens the page of a link on Android each time the link starts the app', async () => {
  const platform = jest.replaceProperty(Platform, 'OS', 'android');
  const { VoruDeVuzHelper } = require('./VoruDeVuzHelper');
  jest.spyOn(Linking, 'addEventListener').mockReturnValue({ remove: jest.fn() } as any);
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(`${LINK}1`);
  for (let time = 0; time < 2; time++) {
    navigation.navigateToPage.mockClear();
    VoruDeVuzHelper.uninitialize();
    VoruDeVuzHelper.initialize();
    await nextTick();
    expect(navigation.navigateToPage).not.toHaveBeenCalled();
    VoruDeVuzHelper.release();
    expect(navigation.navigateToPage).toHaveBeenCalledTimes(1);
  }
  platform.restore();
});
