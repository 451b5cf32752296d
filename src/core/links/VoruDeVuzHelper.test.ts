import { Linking } from 'react-native';
import { NavigationService } from '../navigation/NavigationService';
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
])('a link with voruDeVuz=%s', (query, record, route) => {
  expect(readCallUp(LINK + query)).toMatchObject({ callUpParam: { fromVoruDeVuz: true, ...record }, route });
});

test.each(['', '0', '7', 'abc', '2', '3&complete=true&orderid=', '4&semail=a', '5&semail=a&sexpiration=1'])(
  'a link with voruDeVuz=%s asks for nothing',
  query => expect(readCallUp(LINK + query)).toBeUndefined(),
);

test('links wait for the end of start-up, and reach the shown screen after it', async () => {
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

  // The sign-in page has only just been asked for: refreshing it would be lost.
  VoruDeVuzHelper.release();
  expect(navigation.refreshCurrentPageWithParam).not.toHaveBeenCalled();
  expect(navigation.navigateByAction).toHaveBeenCalledWith('reset', 'APP_LOGIN', {
    callUpParam: expect.objectContaining({ token: 't' }),
  });
  expect(navigation.navigateToPage).toHaveBeenCalledTimes(1);

  // The root mounts again and hears of the same start link again.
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
