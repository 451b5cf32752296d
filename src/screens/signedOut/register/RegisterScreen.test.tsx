import { fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { mountHost } from '@/core/prompts';
import { calls, lastCall, openPage, press } from '@/testing/page';
import { registerDraft } from './draft';
import { RegisterScreen } from './RegisterScreen';

const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
const toasts: (string | undefined)[] = [];
const count = (part: string) => calls.filter(({ path }) => path.includes(part)).length;

test('loads a failed form again after a tap on "Next", and shows a single error when that fails, too', async () => {
  await openPage(RegisterScreen);
  mountHost('toast', { show: ({ text }) => void toasts.push(text), hide: () => {} });

  await lastCall('views/register').fail(1);
  expect(screen.getByRole('alert')).toHaveTextContent('Refused');
  await press('Next');
  expect(toasts.pop()?.split('\n')).toHaveLength(4);

  const values = { Email: 'ann@demo.test', 'First Name': 'Ann', 'Last Name': 'Lee', Password: 'abcdefg1' };
  for (const [field, value] of Object.entries(values)) {
    fireEvent.changeText(screen.getByPlaceholderText(field), value);
  }
  await press('Next');
  expect([count('views/register'), count('emailmatched')]).toEqual([2, 1]);
  await lastCall('views/register').fail(1);
  await lastCall('emailmatched').fail(1);
  expect(toasts).toEqual(['Refused']);

  await press('Next');
  await lastCall('emailmatched').succeed({ matchedNetworkList: [] });
  expect(navigate).not.toHaveBeenCalled();
  await lastCall('views/register').succeed({ statusList: [] });
  expect(navigate).toHaveBeenCalledWith('APP_REGISTER_DETAIL');
  const userInfo = { email: 'ann@demo.test', firstName: 'Ann', lastName: 'Lee', password: 'abcdefg1' };
  expect(registerDraft.get()?.userInfo).toEqual(userInfo);
});
