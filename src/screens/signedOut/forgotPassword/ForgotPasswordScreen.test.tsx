/*
 * Checks that submitting the page's form sends the typed address with the two fixed fields, and no
 * other defined field, because toEqual compares the whole input.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { lastCall, openPage, press } from '@/testing/page';
import { ForgotPasswordScreen } from './ForgotPasswordScreen';

test('asks the server for a mail to the entered address', async () => {
  await openPage(ForgotPasswordScreen);
  fireEvent.changeText(screen.getByPlaceholderText('Email'), 'ann@a.test');
  await press('Reset Password');
  expect(lastCall('forgotpassword').input).toEqual({ email: 'ann@a.test', resetUrl: '', emailType: -1 });
});
