import { act, fireEvent, screen, userEvent } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { AppConfig } from '@/core/AppConfig';
import { ToastHelper } from '@/core/ToastHelper';
import { alerts, calls, lastCall, openPage, press } from '@/testing/page';
import { CheckInByMemberIdScreen } from '../checkInByMemberId/CheckInByMemberIdScreen';
import { SearchCheckInScreen } from '../searchCheckIn/SearchCheckInScreen';
import { SwipeCardCheckInScreen } from '../swipeCardCheckIn/SwipeCardCheckInScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));
let scan: ((code: string) => void) | undefined;
jest.mock('@/platform/codeCamera', () => ({
  useCameraAccess: () => [{ granted: true, status: 'granted' }],
  CodeCamera: ({ onRead }: any) => {
    scan = onRead;
    return null;
  },
}));

const event = (id: string, subject: string, checkInTargetOption: number) => ({
  id,
  subject,
  checkInTargetOption,
  startDate: '5:00 PM',
  facilityName: 'Mark Hall',
  surfaceName: 'Court 1',
});
// Games and sessions may have the same ID.
const ADA = { id: 'm1', name: 'Ada Lee', checkinEvents: [event('b', 'Yoga', 1), event('b', 'Final', 2)] };
const VIEW = {
  network: { name: 'Hill' },
  enableSwipeCard: true,
  swipeCardRule: {
    swipeCardRuleType: 1,
    swipeCardRuleEndType: 1,
    swipeCardRuleDetails: { theChar: ';', endOnChar: '=' },
  },
  scanCodeRule: { scanCodeRuleType: 0, scanCodeRuleEndType: 0, scanCodeRuleDetails: { start: '0', length: '5' } },
  sidAlias: 'Card No.',
};

async function open(Screen: ComponentType<any>, view: object = VIEW) {
  jest.useFakeTimers();
  AppConfig.SITE_BASE = 'https://demo.test';
  await openPage(Screen, { networkId: 'n1' });
  await lastCall('/views/mobile/network/').succeed(view);
}
const toast = jest.spyOn(ToastHelper, 'danger');
const lookUps = () => calls.filter(({ path }) => /checkinevents(bymemberid)?$/.test(path));
const swipe = (text: string) => userEvent.type(screen.getByLabelText('Swiping...'), text, { submitEditing: true });
afterEach(() => {
  toast.mockClear();
  jest.useRealTimers();
});

test("shows the events of a card's owner, and checks in to those that the staff leave selected", async () => {
  await open(SwipeCardCheckInScreen);
  await swipe('%B1?;70001=9?');
  await swipe('%B1?;70002=9?');
  expect(lookUps().map(({ input }) => input)).toEqual([{ studentId: '70001', schoolId: 'n1' }]);
  await lastCall('loadcheckinevents').succeed(ADA);
  expect(screen.root).toHaveTextContent(/Ada Lee.*Yoga5:00 PMMark HallCourt 1Final5:00 PMMark HallCourt 1Cancel/);

  await press('Games & Sessions & Event', 'checkbox');
  await press('Check In');
  expect(toast).toHaveBeenLastCalledWith(
    expect.objectContaining({ text: expect.stringMatching(/^Please select any/) }),
  );
  await press('Final', 'checkbox');
  await press('Check In');
  expect(lastCall('checkintoevents').input).toEqual({
    memberId: 'm1',
    schoolId: 'n1',
    events: [{ id: 'b', checkInTargetOption: 2 }],
  });
  await lastCall('checkintoevents').fail(1);
  expect(screen.getByRole('checkbox', { name: 'Yoga' })).not.toBeChecked();
  await press('Check In');
  await lastCall('checkintoevents').succeed({ id: 'm1', name: 'Ada Lee', playerIcon: {} });
  expect(screen.getByText('Ada Lee has been checked in!')).toBeOnTheScreen();
  screen.getByText(/please try again: 70002$/);
  await swipe('%B1?;70002=9?');
  expect(lookUps()).toHaveLength(2);
});

test('refuses a card without an ID, shows an ID that is unknown, and then reads the next card', async () => {
  const { swipeCardRule } = VIEW;
  const oldRule = { swipeCardRule: { ...swipeCardRule, swipeCardRuleDetails: { theChar: ';', endOnChar: '#' } } };
  await open(SwipeCardCheckInScreen, { ...VIEW, ...oldRule });
  await swipe('%B1?;70009=9?');
  // The staff have corrected the rule since the desk was opened.
  await lastCall('/views/mobile/network/').succeed(VIEW);
  expect(toast).toHaveBeenLastCalledWith(expect.objectContaining({ text: 'Invalid Card' }));
  await swipe('%B1?;70009=9?');
  await lastCall('loadcheckinevents').fail(404);
  expect(toast).toHaveBeenLastCalledWith(
    expect.objectContaining({ text: expect.stringMatching(/ID read as: 70009$/) }),
  );
  expect(calls.filter(({ path }) => path.includes('/views/mobile/network/'))).toHaveLength(3);
  await swipe('%B1?;70003=9?');
  expect(lookUps()).toHaveLength(2);
  // A member is asked to come again only if the request has failed, not if the server has refused it.
  await lastCall('loadcheckinevents').fail(-2);
  await swipe('%B1?;70004=9?');
  await lastCall('loadcheckinevents').fail(1);
  screen.getByText(/please try again: 70004$/);
});

test('reads no cards when the school has turned off the check-in by card', async () => {
  await open(SwipeCardCheckInScreen, { ...VIEW, enableSwipeCard: false });
  expect(toast).toHaveBeenCalledWith(expect.objectContaining({ text: 'Feature swiping card of Hill is disabled!' }));
  expect(screen.queryByLabelText('Swiping...')).toBeNull();
});

test('scans member codes and student cards, one at a time', async () => {
  await open(CheckInByMemberIdScreen);
  const code = '{"buildFrom":"demo.test","id":"m1"}';
  await act(async () => {
    scan!(code);
    scan!(code);
  });
  expect(lookUps().map(({ path, input }) => [path, input])).toEqual([
    ['/v3/networks/getcheckineventsbymemberid', { memberId: 'm1', schoolId: 'n1' }],
  ]);
  await lastCall('bymemberid').succeed({ ...ADA, checkinEvents: null });
  expect(screen.getByText(/Ada Lee is not registered/)).toBeOnTheScreen();
  await press('Cancel');

  await act(async () => scan!('70009-X'));
  expect(lookUps().at(-1)!.input).toEqual({ studentId: '70009', schoolId: 'n1' });
  await lastCall('loadcheckinevents').fail(404);
  await act(async () => scan!('70001-X'));
  expect(lookUps()).toHaveLength(3);
});

test('checks in a member whom the staff have found by a search', async () => {
  await open(SearchCheckInScreen);
  await press('Start Search');
  expect(alerts.at(-1)!.message).toBe('Please enter a student ID');
  fireEvent.changeText(screen.getByLabelText('Card No.'), '70001');
  await press('Start Search');
  expect(lastCall('/v4/networks/n1/searchmembersforcheckin').input).toMatchObject({
    networkId: 'n1',
    searchBy: 1,
    sid: '70001',
    pageIndex: 1,
  });
  const memberList = [{ memberId: 'm1', firstName: 'Ada', lastName: 'Lee', showSid: true }];
  await lastCall('searchmembers').succeed({ pageIndex: 1, pageSize: 10, totalCount: 1, memberList });
  expect(screen.getByText(/The Card No. does not match/)).toBeOnTheScreen();
  await press('Check In');
  expect(lastCall('bymemberid').input).toEqual({ memberId: 'm1', schoolId: 'n1' });
  await lastCall('bymemberid').succeed(ADA);
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(3);
  await press('Check In');
  const events = [1, 2].map(checkInTargetOption => ({ id: 'b', checkInTargetOption }));
  expect(lastCall('checkintoevents').input).toEqual({ memberId: 'm1', schoolId: 'n1', events });
  await lastCall('checkintoevents').fail(1);
  await press('Cancel');
  await press('Start Search');
  await lastCall('searchmembers').succeed({ pageIndex: 1, pageSize: 10, totalCount: 0, memberList: [] });
  expect(screen.getByText('Nobody was found.')).toBeOnTheScreen();
});
