import { act, fireEvent, screen } from '@testing-library/react-native';
import { alerts, answerAlert, calls, lastCall, openPage, press } from '@/testing/page';
import { sessionScreen } from './SessionPage';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const SessionScreen = sessionScreen('fitness');
const sessionInfo = (id: number) => ({ id, subject: `Session ${id}`, isConnected: true, canEditAttendance: true });
const ada = { id: 'place1', memberId: 'm8', pureName: 'Ada', joinedDate: '' };
const ben = { id: 'place2', memberId: 'm9', pureName: 'Ben', joinedDate: '' };

/** Replies to the newest request, which must be the load of the page. */
const showMembers = (participants: object[], waitlistMembers: object[]) => {
  const participantsVm = { allowWaitlist: true, participants, waitlistMembers };
  const viewModel = { isConnected: true, participantsVm };
  return calls.at(-1)!.succeed({ viewModel, sessionInfo: sessionInfo(2) });
};

test.each([
  {
    option: 'Move To Session',
    member: ben,
    question: 'Are you sure to move Ben to session?',
    request: ['/v3/fitness/n1/session/movewaitlistmember', { eventId: 2, memberId: 'm9' }],
    lists: [[ada, ben], []],
    shown: ['Ada', 'Ben'],
  },
  {
    option: 'Move To Waitlist',
    member: ada,
    question: 'Are you sure you want to move Ada to waitlist?',
    request: ['/v3/fitness/n1/session/movesessionmember', { eventId: 2, memberId: 'm8' }],
    lists: [[], [ben, ada]],
    shown: ['Waitlist', 'Ben', 'Ada'],
  },
  {
    option: 'Remove From Current Session',
    member: ada,
    question: 'This will remove Ada from this session, are you sure to proceed?',
    request: [
      '/v3/fitness/n1/session/removeparticipant',
      { eventId: 2, memberId: 'm8', IsUnregisterFromConnectedSessions: false },
    ],
    lists: [[], [ben]],
    shown: ['Waitlist', 'Ben'],
  },
  {
    option: 'Remove From All Connected Sessions',
    member: ada,
    question: 'This will remove Ada from all connected sessions, are you sure to proceed?',
    request: [
      '/v3/fitness/n1/session/removeparticipant',
      { eventId: 2, memberId: 'm8', IsUnregisterFromConnectedSessions: true },
    ],
    lists: [[], [ben]],
    shown: ['Waitlist', 'Ben'],
  },
])('"$option" asks first, and then sends only this change', async ({ option, member, question, ...expected }) => {
  await openPage(SessionScreen, { networkId: 'n1', sessionId: 1 });
  await lastCall('sessions/info').succeed({ viewModel: {}, sessionInfo: sessionInfo(1) });
  // Staff can switch to another session of the series. The change must then apply to that one.
  await press('Co-Sessions', 'tab');
  const second = { id: 2, networkId: 'n1', sessionName: 'Second', startTime: '7' };
  await lastCall('sessions/connected').succeed({ viewModel: [second], sessionInfo: sessionInfo(1) });
  await act(async () => fireEvent.press(screen.getByText('Second')));
  await showMembers([ada], [ben]);

  await act(async () => fireEvent.press(screen.getByText(member.pureName)));
  await answerAlert(option);
  expect(alerts.at(-1)!.message).toBe(question);
  expect(lastCall('/n1/session/')).toBeUndefined();
  await answerAlert('OK');
  const { path, input, succeed } = lastCall('/n1/session/');
  expect([path, input]).toEqual(expected.request);
  await succeed({ movedParticipant: member });
  await showMembers(expected.lists[0]!, expected.lists[1]!);
  expect(screen.getAllByText(/^(Waitlist|Ada|Ben)$/).map(text => text.props.children)).toEqual(expected.shown);
});
