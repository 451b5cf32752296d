import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { AppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { calls, last, openPage, press } from '@/testing/page';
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

async function open(Screen: ComponentType<any>) {
  jest.useFakeTimers();
  AppConfig.SITE_BASE = 'https://demo.test';
  await openPage(<Screen route={{ params: { navParams: PARAMS } }} />);
  await last('/v4/views/mobile/fitness/swipecardcheckin').succeed({ swipeCardCheckInVm: RULES });
}
afterEach(() => jest.useRealTimers());

test('a card checks in, and what the staff allows adds up', async () => {
  await open(SwipeCardCheckInScreen);
  const swipe = (text: string) =>
    act(async () => fireEvent(screen.getByLabelText('Swiping...'), 'submitEditing', { nativeEvent: { text } }));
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
  await act(async () => void jest.advanceTimersByTime(2000));
  await swipe('%B1?;70003=9?');
  expect(lastCheckIn().input).toMatchObject({
    entityId: '70003',
    isAddEligibleParticipants: false,
    isAcceptTerms: false,
  });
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
  await act(async () => void jest.advanceTimersByTime(3000));

  await act(async () => scan!('70009-X'));
  await lastCheckIn().fail(404);
  expect(screen.getByText(/ID read as: 70009$/)).toBeOnTheScreen();
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await press('Add Another Way');
  expect(navigate).toHaveBeenCalledWith('APP_FITNESS_ADD_PARTICIPANT', { ...PARAMS, tab: 1, studentId: '70009' });
});
