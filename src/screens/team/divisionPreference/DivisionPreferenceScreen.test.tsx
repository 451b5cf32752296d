import { screen } from '@testing-library/react-native';
import { lastCall, openPage, press } from '@/testing/page';
import { DivisionPreferenceScreen } from './DivisionPreferenceScreen';

test('keeps what others have ranked since the page was opened, and shows it after saving', async () => {
  const ranking = (...names: string[]) => ({
    divisionList: ['Red', 'Blue', 'Gold'].map(name => ({ id: name, name })),
    divisionPreferenceList: names.map(name => ({ id: name, name })),
  });
  await openPage(DivisionPreferenceScreen, { teamId: 't1' });
  await lastCall('/divisionpreference').succeed(ranking('Red', 'Blue'));
  await press('Remove');
  await press('Update');
  await lastCall('/divisionpreference').succeed(ranking('Red', 'Blue', 'Gold'));
  expect(lastCall('updatedivisionrank').input).toEqual({ teamId: 't1', divisionPreferences: ['Red', 'Gold'] });
  await lastCall('updatedivisionrank').succeed(true);
  screen.getByText('Gold');
  expect(screen.queryByText('Blue')).toBeNull();
});
