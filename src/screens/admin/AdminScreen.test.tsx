import { fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { openPage } from '@/testing/page';
import { AdminScreen } from './AdminScreen';

test("opens each of the administrators' pages", async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await openPage(AdminScreen);
  for (const title of ['Member Management', 'Offline Problem Report', 'Register Network Request']) {
    fireEvent.press(screen.getByText(title));
  }
  expect(navigate.mock.calls).toEqual([
    ['APP_ADMIN_MANAGE_MEMBERS'],
    ['APP_ADMIN_OFFLINE_REPORT_LIST'],
    ['APP_ADMIN_REGISTER_NETWORK_REQUEST'],
  ]);
});
