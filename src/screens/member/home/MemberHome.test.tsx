import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { lastCall, openPage, press } from '@/testing/page';
import { MemberHome } from './MemberHome';

// The drawer's animations need a native module.
jest.mock('@/ui/components/drawer/DrawerX', () => ({ DrawerX: ({ children }: any) => children }));

test("opens the chosen search and the school's bracket challenge, and loads the member's statistics", async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const data = { userId: 'm1', primaryNetworkId: 'n1', isPrimaryNetworkMadnessEnabled: true };
  await openPage(<MemberHome tab={1} />, {}, { type: LoginActionTypes.LOGIN_SUCCESS, data });
  await lastCall('members/dashboard').succeed({ network: { id: 'n1', fitnessEnabled: true } });
  const pages: [text: string, page: string, parameters?: object][] = [
    ['Search Anything', 'APP_DISCOVER_SEARCH_ALL'],
    ['Search for Someone', 'APP_DISCOVER_SEARCH_MEMBER'],
    ['Search for a team', 'APP_DISCOVER_SEARCH_TEAM'],
    ['Search for a network', 'APP_DISCOVER_SEARCH_NETWORK'],
    ['Search for a fitness session', 'APP_MAIN_NETWORK', { networkId: 'n1', displayViewType: 2 }],
    ['Bracket Challenge', 'APP_MADNESS_LIST', { id: 'n1' }],
  ];
  for (const [text, ...target] of pages) {
    await act(async () => fireEvent.press(screen.getByText(text)));
    expect(navigate.mock.lastCall).toEqual(target);
  }
  await press('Stats', 'tab');
  expect(lastCall('getmemberstats').input).toEqual({ memberId: 'm1' });
  await lastCall('getmemberstats').fail(1);
  await press('Try Again');
  await lastCall('getmemberstats').succeed({});
  expect(screen.root).toHaveTextContent(/Record0 W0 T0 LTrophyNo trophies yetPerformance/);
});

test('offers no fitness sessions and no bracket challenge if the school has none', async () => {
  const data = { userId: 'm1', primaryNetworkId: 'n1', isPrimaryNetworkMadnessEnabled: false };
  await openPage(<MemberHome tab={1} />, {}, { type: LoginActionTypes.LOGIN_SUCCESS, data });
  await lastCall('members/dashboard').succeed({ network: { id: 'n1', fitnessEnabled: false } });
  screen.getByText('Search for a network');
  expect(screen.queryByText('Search for a fitness session')).toBeNull();
  expect(screen.queryByText('Bracket Challenge')).toBeNull();
});
