import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { calls, lastCall, openPage, press } from '@/testing/page';
import { ChallengeAction } from '../challenge';
import { ChallengeTeamScreen } from './ChallengeTeamScreen';

test.each([
  { name: 'Accept', action: ChallengeAction.Answer, ownTeamId: 't2', isAnswered: true },
  { name: 'Cancel Request', action: ChallengeAction.Cancel, ownTeamId: 't1', isAnswered: false },
])('after a lost reply to "$name", checks if the challenge is still pending', async answer => {
  const { name, action, ownTeamId, isAnswered } = answer;
  await openPage(ChallengeTeamScreen, { challengeId: 7, initiatorTeamId: 't1', acceptorTeamId: 't2', action });
  await lastCall('getchallengeteam').succeed({ viewModel: { initiatorTeamName: 'Otters', acceptorTeamName: 'Lynx' } });
  await press(name);
  await lastCall('handlechallengerequest').fail(1, { isUnreachable: true });
  expect(calls.at(-1)!.input).toEqual({ id: ownTeamId });
  await calls.at(-1)!.succeed({ viewModel: { challengeRequestList: [{ id: 8 }], challengeInitiateList: [{ id: 7 }] } });
  screen.getByRole('button', { name, disabled: isAnswered });
});

test('shows who has challenged whom, and opens a chat with the captain of the other team', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const challenge = { challengeId: 7, initiatorTeamId: 't1', acceptorTeamId: 't2', action: ChallengeAction.Answer };
  await openPage(ChallengeTeamScreen, challenge);
  expect(lastCall('getchallengeteam').input).toEqual({ entityId: 't1', entityType: 'team', challengeId: 7 });
  const texts = { availabilityInfo: 'Any day', contactInfo: '201-555-1234', initiatorCaptainId: 'm5' };
  await lastCall('getchallengeteam').succeed({
    viewModel: { initiatorTeamName: 'Otters', acceptorTeamName: 'Lynx', ...texts },
  });
  expect(screen.root).toHaveTextContent(
    /^Request from Otters to LynxYour AvailabilityAny dayContact Information201-555-1234Send Message/,
  );
  await press('Send Message');
  const members = [{ id: 'm5' }];
  expect(navigate).toHaveBeenLastCalledWith('APP_CONVERSATION_CHAT', { members, subject: 'Challenge Chat' });
});

test("sends the captain's texts, but doesn't send a challenge again if it has arrived and only the reply was lost", async () => {
  await openPage(ChallengeTeamScreen, { initiatorTeamId: '1', acceptorTeamId: '2' });
  await lastCall('initialchallengeteam').succeed({
    viewModel: { initiatorTeamName: 'Otters', acceptorTeamName: 'Lynx' },
  });
  fireEvent.changeText(screen.getByLabelText('Your Availability'), 'Any day');
  fireEvent.changeText(screen.getByLabelText('Contact Information'), '201-555-1234');
  await press('Send Request');
  expect(lastCall('sendchallengerequest').input).toEqual({
    initiatorTeamId: '1',
    acceptorTeamId: '2',
    availabilityInfo: 'Any day',
    contactInfo: '201-555-1234',
  });
  await lastCall('sendchallengerequest').fail(1, { isUnreachable: true });
  await calls.at(-1)!.succeed({ viewModel: { challengeInitiateList: [{ id: 7, acceptorTeamId: 2 }] } });
  expect(screen.getByRole('button', { name: 'Send Request' })).toBeDisabled();
});

test.each([
  ['Accept', ChallengeAction.Answer, { action: 'accept', type: 0 }],
  ['Reject', ChallengeAction.Answer, { action: 'delete', type: 0 }],
  ['Cancel Request', ChallengeAction.Cancel, { action: 'delete', type: 1 }],
])('"%s" sends only this answer to a challenge, and then closes the page', async (button, action, answer) => {
  jest.useFakeTimers();
  const goBack = jest.spyOn(NavigationService, 'goBack').mockReset();
  await openPage(ChallengeTeamScreen, { challengeId: 7, initiatorTeamId: 't1', acceptorTeamId: 't2', action });
  await lastCall('getchallengeteam').succeed({ viewModel: { initiatorTeamName: 'Otters', acceptorTeamName: 'Lynx' } });
  await press(button);
  expect(lastCall('handlechallengerequest').input).toEqual({ challengeId: 7, teamId: 't2', ...answer });
  await lastCall('handlechallengerequest').succeed();
  expect(screen.getByRole('button', { name: button })).toBeDisabled();
  await act(async () => jest.runOnlyPendingTimers());
  expect(goBack).toHaveBeenCalledTimes(1);
});
