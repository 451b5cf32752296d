import { screen } from '@testing-library/react-native';
import { last, openPage, press } from '@/testing/page';
import { DivisionPreferenceScreen } from './DivisionPreferenceScreen';

test('what others have ranked since the page was opened stays, and is shown once the own order is saved', async () => {
  const ranking = (...names: string[]) => ({
    divisionList: ['Red', 'Blue', 'Gold'].map(name => ({ id: name, name })),
    divisionPreferenceList: names.map(name => ({ id: name, name })),
  });
  await openPage(DivisionPreferenceScreen, { teamId: 't1' });
  await last('/divisionpreference').succeed(ranking('Red', 'Blue'));
  await press('Remove');
  await press('Update');
  await last('/divisionpreference').succeed(ranking('Red', 'Blue', 'Gold'));
  expect(last('updatedivisionrank').input).toEqual({ teamId: 't1', divisionPreferences: ['Red', 'Gold'] });
  await last('updatedivisionrank').succeed(true);
  screen.getByText('Gold');
  expect(screen.queryByText('Blue')).toBeNull();
});
