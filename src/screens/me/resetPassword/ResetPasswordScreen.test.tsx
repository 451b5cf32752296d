import { fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { passwordDigest } from '@/core/passwordDigest';
import { lastCall, openPage, press } from '@/testing/page';
import { ResetPasswordScreen } from './ResetPasswordScreen';

test('changes the password, and after a lost reply checks with the new password whether the change has arrived', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await openPage(ResetPasswordScreen);
  const type = (field: string, text: string) => fireEvent.changeText(screen.getByPlaceholderText(field), text);
  type('Old Password', 'first111');
  type('New Password', 'second22');
  type('Re-enter Password', 'second22');
  await press('OK');
  expect(lastCall('changepassword').input).toEqual({
    oldPassword: passwordDigest('first111'),
    newPassword: 'second22',
    confirmPassword: 'second22',
  });
  await lastCall('changepassword').fail(1, { isUnreachable: true });
  expect(lastCall('changepassword').input.oldPassword).toBe(passwordDigest('second22'));
  await lastCall('changepassword').succeed();
  expect(navigate).toHaveBeenCalledWith('APP_ME_SETTING');
  await press('OK');
  await lastCall('changepassword').fail(1);
  screen.getByText('Refused');
});
