import { act, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { lastCall, openPage, press } from '@/testing/page';
import { MemberDetailsScreen } from './MemberDetailsScreen';

const navigate = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});

test('opens the sign-in page when the session ends', async () => {
  await openPage(MemberDetailsScreen, { id: 'm7' });
  await act(async () => void StoreManager.getStore().dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS }));
  expect(navigate).toHaveBeenCalledWith('reset', 'APP');
});

test('signs in as the member, and opens their pages even if the administrator has left the page before the reply', async () => {
  await openPage(MemberDetailsScreen, { id: 'm7' });
  await lastCall('getMemberInfo').succeed({
    userName: 'Ada Lee',
    email: 'ada@a.test',
    gender: 'Female',
    cellPhone: '201-555-1234',
    homePhone: '201-555-9876',
  });
  expect(screen.root).toHaveTextContent(
    /User NameAda LeeEmailada@a\.testGenderFemaleCell Phone201-555-1234Home Phone201-555-9876/,
  );
  await press('Login');
  expect(lastCall('loginUser').input).toEqual({ memberId: 'm7' });
  screen.unmount();
  await lastCall('loginUser').succeed({ userId: 'm7' });
  expect(StoreManager.getStore().getState().session.userId).toBe('m7');
  expect(navigate).toHaveBeenCalledWith('reset', 'APP_MAIN');
});
