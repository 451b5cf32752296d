import { fireEvent, screen } from '@testing-library/react-native';
import { lastCall, openPage, press } from '@/testing/page';
import { MadnessDetailScreen } from '../detail/MadnessDetailScreen';
import { MadnessScreen } from '../MadnessScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const member = { networkId: 's', memberId: 'm1', enableAllowPellomarSendEmailOptInMadnessFeature: true };
const challenge = { allowMemberSignUp: true, memberDefaultBracketName: 'My Bracket' };
const madnessBracketOutList = ['a', 'b'].map(id => ({ ...challenge, id, playoffId: `p-${id}` }));

test.each([
  ['the list of challenges', MadnessScreen, { id: 's' }, { ...member, madnessBracketOutList }],
  [
    'the page of a challenge',
    MadnessDetailScreen,
    { networkId: 's', playoffId: 'p-b', id: 'b' },
    { ...member, isSignedUp: false, bracketName: 'My Bracket' },
  ],
])('sends everything that was entered for a sign-up from %s', async (_page, Page, params, view) => {
  await openPage(Page, params);
  await lastCall('mobile/network').succeed({ networkMadnessBrackets: view, networkMadnessBracketDetail: view });
  await press('Sign Up'); // of the last challenge
  const enter = (field: string, text: string) => fireEvent.changeText(screen.getByPlaceholderText(field), text);
  expect(screen.getByPlaceholderText('Your Bracket Name')).toHaveDisplayValue('My Bracket');
  enter('Your Bracket Name', 'Ann’s');
  expect(screen.getByRole('radio', { name: /^YES/ })).not.toBeChecked();
  fireEvent.press(screen.getByRole('radio', { name: /^YES/ }));
  expect(screen.getByRole('radio', { name: /^YES/ })).toBeChecked();
  await press('I have read and agree to the official contest rules', 'checkbox');
  expect(screen.getByRole('checkbox', { checked: true })).toHaveAccessibleName(/^I have read/);
  fireEvent.press(screen.getByRole('checkbox', { name: /^I acknowledge/ }));
  enter('First Name', 'Ann');
  enter('Last Name', 'Lee');
  enter('Preferred email address', 'ann@a.test');
  await press('Submit');
  const signUp = {
    madnessBracketId: 'b',
    networkId: 's',
    playoffId: 'p-b',
    memberId: 'm1',
    bracketName: 'Ann’s',
  };
  expect(lastCall('signupmadness').input).toEqual({
    ...signUp,
    allowPellomarSendEmail: true,
    pellomarFirstName: 'Ann',
    pellomarLastName: 'Lee',
    pellomarEmail: 'ann@a.test',
  });

  // If the member decides against the prizes, the sponsor doesn't get the name and the address that were entered.
  await lastCall('signupmadness').fail(1);
  const noPrizes = screen.getByRole('radio', { name: /^I do NOT/ });
  fireEvent.press(noPrizes);
  expect(noPrizes).toBeChecked();
  await press('Submit');
  expect(lastCall('signupmadness').input).toEqual({ ...signUp, allowPellomarSendEmail: false });
});
