import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Modal } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { CODES } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { mountHost } from '@/core/prompts';
import { ToastHelper } from '@/core/ToastHelper';
import { calls, lastCall, openPage, press } from '@/testing/page';
import { WaiverDialog } from '../../shared/desk/WaiverDialog';
import { sessionCheckInScreen } from './SessionCheckInPage';

const ScanCheckInScreen = sessionCheckInScreen('fitness', 'scan');
const SwipeCardCheckInScreen = sessionCheckInScreen('fitness', 'swipe');

jest.mock('react-native-webview', () => ({ WebView: () => null }));
let scan: ((code: string) => void) | undefined;
jest.mock('@/platform/codeCamera', () => ({
  useCameraAccess: () => [{ granted: true, status: 'granted' }],
  CodeCamera: ({ onRead }: any) => {
    scan = onRead;
    return null;
  },
}));

const PARAMS = { networkId: 'n1', sessionId: 7, title: 'Yoga' };
const PLAYER = { id: 'm1', name: 'Ada Lee', playerIcon: { isUseAvatar: true, avatarName: 'AL' } };
const RULES = {
  swipeCardRule: {
    swipeCardRuleType: 1,
    swipeCardRuleEndType: 1,
    swipeCardRuleDetails: { theChar: ';', endOnChar: '=' },
  },
  scanCodeRule: { scanCodeRuleType: 0, scanCodeRuleEndType: 0, scanCodeRuleDetails: { start: '0', length: '5' } },
  waiver: { content: 'Careful!' },
};
const checkIns = () => calls.filter(({ path }) => path === '/v4/fitness/n1/session/checkinplayer');
const lastCheckIn = () => checkIns().at(-1)!;

async function open(Screen: ComponentType<any>, navigation?: object) {
  jest.useFakeTimers();
  AppConfig.SITE_BASE = 'https://demo.test';
  await openPage(<Screen navigation={navigation} route={{ params: { navParams: PARAMS } }} />);
  await lastCall('/swipecardcheckin').succeed({ swipeCardCheckInVm: RULES });
}
const swipe = (text: string) => userEvent.type(screen.getByLabelText('Swiping...'), text, { submitEditing: true });
const pressBack = () => act(async () => screen.UNSAFE_getAllByType(Modal).at(-1)!.props.onRequestClose());
afterEach(() => jest.useRealTimers());

test('whoever comes while another one is served is asked to come again, once the desk is free', async () => {
  await open(SwipeCardCheckInScreen);
  await swipe('%B1?;70001=9?');
  await swipe('%B1?;70001=9?');
  await swipe('%B1?;70002=9?');
  expect(checkIns()).toHaveLength(1);

  await lastCheckIn().fail(185);
  await press('Add Participant');
  // A dialog stays until what it has sent is answered.
  await pressBack();
  await press('Close');
  expect(screen.getByText('Refused')).toBeOnTheScreen();
  await swipe('%B1?;70003=9?');
  await swipe('00=9?');
  expect(screen.queryByText(/please try again/)).toBeNull();
  await lastCheckIn().fail(185);
  await pressBack();
  screen.getByText(/please try again: 70002, 70003, someone whose code or card could not be read$/);
  await swipe('%B1?;70002=9?');
  expect(lastCheckIn().input).toMatchObject({ entityId: '70002' });
  // Whom the server could not be asked about comes again too.
  await lastCheckIn().fail(1);
  screen.getByText(/please try again: 70003, someone whose code or card could not be read, 70002$/);
  // Whom it has turned down does not.
  await swipe('%B1?;70004=9?');
  await lastCheckIn().fail(113);
  expect(screen.queryByText(/please try again.*70004/)).toBeNull();
});

test('a card that is swiped into a name leaves the name as it was typed', async () => {
  await open(SwipeCardCheckInScreen);
  await swipe('%B1?;70001=9?');
  await lastCheckIn().fail(CODES.NEED_CREATE_NEW_ACCOUNT, { data: { firstName: 'Ad', lastName: 'Lee', email: '' } });
  const name = screen.getByLabelText('First Name');
  fireEvent.changeText(name, 'Ad%B1?;70002=9?a');
  await act(async () => fireEvent(name, 'submitEditing', { nativeEvent: { text: 'Ad%B1?;70002=9?a' } }));
  expect(name.props.value).toBe('Ada');
  await press('Cancel');
  screen.getByText(/please try again: 70002$/);
});

test('the next card ends the success of the one before, and is read at once', async () => {
  await open(SwipeCardCheckInScreen);
  await swipe('%B1?;70001=9?');
  await lastCheckIn().succeed(PLAYER);
  await swipe('%B1?;70002=9?');
  expect(screen.queryByText('Ada Lee has been checked in!')).toBeNull();
  expect(lastCheckIn().input).toMatchObject({ entityId: '70002' });
  await lastCheckIn().fail(185);
  await act(async () => void jest.advanceTimersByTime(2000));
  expect(screen.getByText('Refused')).toBeOnTheScreen();
});

test('a success does not close while the next card is being typed', async () => {
  await open(SwipeCardCheckInScreen);
  await swipe('%B1?;70001=9?');
  await lastCheckIn().succeed(PLAYER);
  const wait = (time: number) => act(async () => void jest.advanceTimersByTime(time));
  await wait(1900);
  fireEvent(screen.getByLabelText('Swiping...'), 'change');
  await wait(350);
  expect(screen.getByText('Ada Lee has been checked in!')).toBeOnTheScreen();
  await wait(100);
  expect(screen.queryByText('Ada Lee has been checked in!')).toBeNull();
});

test('an answer that comes behind another page waits there; after the desk has closed, it says whose it is', async () => {
  const listeners: Record<string, () => void> = {};
  const addListener = (event: string, listener: () => void) => {
    listeners[event] = listener;
    return () => {};
  };
  const isFocused = jest.fn(() => true);
  await open(SwipeCardCheckInScreen, { addListener, isFocused });
  await swipe('%B1?;70001=9?');
  isFocused.mockReturnValue(false);
  await act(async () => listeners.blur!());
  await lastCheckIn().fail(185);
  expect(screen.queryByText('Refused')).toBeNull();
  isFocused.mockReturnValue(true);
  await act(async () => listeners.focus!());
  expect(screen.getByText('Refused')).toBeOnTheScreen();

  await press('Add Participant');
  const toast = jest.spyOn(ToastHelper, 'danger');
  screen.unmount();
  await lastCheckIn().fail(160);
  expect(toast).toHaveBeenCalledWith(expect.objectContaining({ text: '70001: Refused' }));
});

test('a card without an ID checks nobody in, nor does the end of one; what was said of it goes when the next one is asked about', async () => {
  await open(SwipeCardCheckInScreen);
  const said: (string | undefined)[] = [];
  mountHost('toast', { show: ({ text }) => void said.push(text), hide: () => void said.splice(0) });
  said.length = 0;
  await swipe('1^X?;70001=9?');
  await swipe('%B1^X?;=9?');
  expect(checkIns()).toEqual([]);
  await swipe('%B1?;70001=9?');
  expect(said).toEqual([expect.stringMatching(/swipe it again/), 'Card is invalid!']);
  await lastCheckIn().fail(185);
  expect(said).toEqual([]);
});

test('the card desk of reservations asks about the waitlist only once somebody stands on it', async () => {
  await open(sessionCheckInScreen('reservation', 'swipe'));
  await swipe('%B1?;70001=9?');
  const checkIn = () => lastCall('/v4/reservation/n1/session/checkinplayer');
  expect(checkIn().input.checkinWaitlistMember).toBeUndefined();
  await checkIn().fail(206);
  await press('Add To Session');
  expect(checkIn().input.checkinWaitlistMember).toBe(true);
});

test('a card checks in, and what the staff allows adds up', async () => {
  await open(SwipeCardCheckInScreen);
  await swipe('%B1?;70001=9?');
  await swipe('%B1?;70002=9?');
  expect(checkIns()).toHaveLength(1);
  expect(lastCheckIn().input).toMatchObject({
    entityId: '70001',
    checkInTypeOption: 1,
    eventId: 7,
    isRequireWaiverWhenAdding: true,
  });

  await lastCheckIn().fail(185);
  await press('Add Participant');
  await lastCheckIn().fail(160);
  fireEvent.press(screen.getByRole('checkbox'));
  await act(async () => fireEvent.press(screen.getByRole('button', { name: 'OK' })));
  await lastCheckIn().fail(141);
  await press('Add Anyway');
  expect(lastCheckIn().input).toMatchObject({
    ...{ entityId: '70001', isAddEligibleParticipants: true, isAcceptTerms: true, checkIfNeedShowPaymentAlert: false },
  });
  await lastCheckIn().succeed(PLAYER);
  expect(screen.getByText('Ada Lee has been checked in!')).toBeOnTheScreen();
  await swipe('%B1?;70003=9?');
  expect(lastCheckIn().input).toMatchObject({
    entityId: '70003',
    isAddEligibleParticipants: false,
    isAcceptTerms: false,
  });
});

test('what the school asks of the worker does not cover whoever is being served', async () => {
  await open(SwipeCardCheckInScreen);
  await swipe('%B1?;70001=9?');
  await lastCheckIn().fail(185);
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await lastCall('/swipecardcheckin').succeed({ swipeCardCheckInVm: RULES, needSignWaiver: true });
  await act(async () => void jest.advanceTimersByTime(200));
  expect(navigate).not.toHaveBeenCalled();
});

test('a tick counts only for the text that it was given for', async () => {
  const onSend = jest.fn();
  const dialog = (content: string) => <WaiverDialog {...{ content, onSend }} wasAccepted={false} onClose={() => {}} />;
  render(dialog('Careful!'));
  fireEvent.press(screen.getByRole('checkbox'));
  await press('OK');
  screen.rerender(dialog('More careful!'));
  await press('OK');
  expect(onSend.mock.calls).toEqual([[true], [false]]);
});

test('whoever has got an account without an answer is checked in with it; to look for them makes none', async () => {
  await open(SwipeCardCheckInScreen);
  for (const setting of ['Automatically Add Eligible Participants', 'Automatically Create Accounts']) {
    fireEvent(screen.getByLabelText(setting), 'valueChange', true);
  }
  await swipe('%B1?;80001=9?');
  const known = { firstName: 'Nora', lastName: 'Lee', email: 'n@a.test', gender: 'female', status: 1 };
  await lastCheckIn().fail(CODES.NEED_CREATE_NEW_ACCOUNT, { data: known });
  await press('Create Account');
  const creations = () => calls.filter(({ path }) => path.endsWith('createandcheckinplayer'));
  await creations()[0]!.fail(1, { isUnreachable: true });
  for (const none of [CODES.ACCOUNT_NOT_EXIST, CODES.NEED_CREATE_NEW_ACCOUNT]) {
    expect(lastCheckIn().input).toMatchObject({
      ...{ entityId: '80001', isCreateAccounts: false, isAutomaticallyCreateAccounts: false },
    });
    await lastCheckIn().fail(1, { isUnreachable: true });
    await press('Create Account');
    await lastCheckIn().fail(none, { data: known });
    await creations().at(-1)!.fail(1, { isUnreachable: true });
  }
  await lastCheckIn().succeed(PLAYER);
  screen.getByText('Ada Lee has been checked in!');
  expect(creations()).toHaveLength(3);
});

test('a code names a member or a student ID; a lost connection leads past no restriction', async () => {
  await open(ScanCheckInScreen);
  await act(async () => {
    scan!('{"buildFrom":"demo.test","id":"m1"}');
    scan!('{"buildFrom":"demo.test","id":"m1"}');
  });
  expect(checkIns()).toHaveLength(1);
  expect(lastCheckIn().input).toMatchObject({ entityId: 'm1', memberId: 'm1', checkInTypeOption: 0 });
  await lastCheckIn().fail(1);
  expect(screen.queryByText('Add Anyway')).toBeNull();
  // Nobody is called by the number of a member's code.
  expect(screen.queryByText(/please try again/)).toBeNull();

  await act(async () => {
    scan!('{"buildFrom":"demo.test","id":"m1"}'); // still before the camera
    scan!('70009-X');
  });
  await lastCheckIn().fail(404);
  expect(screen.getByText(/ID read as: 70009$/)).toBeOnTheScreen();
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await press('Add Another Way');
  expect(navigate).toHaveBeenCalledWith('APP_FITNESS_ADD_PARTICIPANT', { ...PARAMS, tab: 1, studentId: '70009' });
});

test('the camera desk leads past a refusal without a code and without a word', async () => {
  await open(ScanCheckInScreen);
  await act(async () => scan!('70008'));
  await lastCheckIn().fail(1, { isDone: false, message: '' });
  screen.getByText('This check-in was refused.');
  await press('Add Anyway');
  expect(lastCheckIn().input).toMatchObject({ entityId: '70008', isAddAnyway: true });

  // An account that is refused so can be put right.
  await lastCheckIn().fail(CODES.NEED_CREATE_NEW_ACCOUNT, { data: { firstName: 'Nora', email: 'taken@a.test' } });
  await press('Create Account');
  await lastCall('createandcheckinplayer').fail(1, { isDone: false, message: 'This address exists.' });
  screen.getByDisplayValue('taken@a.test');
});

test('a code that stays before the camera is taken once, and once more where its owner was asked to come again', async () => {
  await open(ScanCheckInScreen);
  /** The camera sees codes side by side. */
  const hold = async (seconds: number, ...codes: string[]) => {
    for (let left = seconds * 5; left > 0; left--) {
      await act(async () => {
        for (const code of codes) scan!(code);
        jest.advanceTimersByTime(200);
      });
    }
  };
  const read = () => checkIns().map(({ input }) => input.entityId);

  await hold(0.2, '70001', '70002');
  await lastCheckIn().succeed(PLAYER);
  await hold(0.8, '70001', '70002');
  screen.getByText('Ada Lee has been checked in!');
  await hold(0.4, '70001', '70002');
  expect(read()).toEqual(['70001', '70002']);
  await lastCheckIn().fail(1);
  await hold(1, '70001', '70002');
  expect(read()).toEqual(['70001', '70002']);
  await hold(2, '70001', '70002');
  expect(read()).toEqual(['70001', '70002', '70002']);

  // Whoever has been checked in walks past once more.
  await hold(4, '70002');
  await hold(1, '70001');
  await lastCheckIn().fail(185);
  await press('Cancel');
  expect(screen.queryByText(/please try again/)).toBeNull();
  await hold(3, '70002');
  expect(read()).toEqual(['70001', '70002', '70002', '70002']);

  // Shown once more while its owner is being served.
  await hold(4);
  await hold(0.2, '70002');
  await lastCheckIn().succeed(PLAYER);
  await hold(2, '70002');
  expect(read()).toHaveLength(4);
});
