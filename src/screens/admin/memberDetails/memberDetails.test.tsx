import { screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { StoreManager } from '@/core/store/StoreManager';
import { last, openPage, press } from '@/testing/page';
import { MemberDetailsScreen } from './MemberDetailsScreen';

test('an administrator who has gone on by the time of the answer is led to the member’s pages', async () => {
  const lead = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
  await openPage(MemberDetailsScreen, { id: 'm7' });
  await last('getMemberInfo').succeed({ userName: 'Ada Lee' });
  await press('Login');
  screen.unmount();
  await last('loginUser').succeed({ userId: 'm7' });
  expect(StoreManager.getStore().getState().session.userId).toBe('m7');
  expect(lead).toHaveBeenCalledWith('reset', 'APP_MAIN');
});
