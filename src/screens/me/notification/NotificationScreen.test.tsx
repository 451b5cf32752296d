import { fireEvent, screen } from '@testing-library/react-native';
import { SITE_NAME } from '@/core/AppValues';
import { calls, lastCall, openPage } from '@/testing/page';
import { NotificationScreen } from './NotificationScreen';

test("shows the server's setting when the change of a switch has ended", async () => {
  await openPage(NotificationScreen);
  const settings = { allowReminder: false, reminderDays: 2, allowEvents: true, allowPushNotification: false };
  const load = (overrides = {}) => lastCall('getnotificationsetting').succeed({ ...settings, ...overrides });
  await load();
  const isOn = (name: string) => screen.getByLabelText(name).props.value;
  const toggle = (name: string) => {
    fireEvent(screen.getByLabelText(name), 'valueChange', !isOn(name));
    return calls.at(-1)!;
  };

  // The server only inverts its setting. If another browser window has already turned it off, nothing is sent.
  toggle('Events');
  await load({ allowEvents: false });
  expect([calls.at(-1)!.path, isOn('Events')]).toEqual(['/v3/me/getnotificationsetting', false]);

  toggle('Events');
  toggle('Events');
  await load({ allowEvents: false });
  await lastCall('changeeventsetting').succeed();
  await load({ allowEvents: true });
  // After a lost reply, only the server knows whether the setting has changed, so the page loads it again.
  await lastCall('changeeventsetting').fail(1);
  await load();
  expect(isOn('Events')).toBe(true);

  const push = toggle('Push Notification');
  expect(push.input).toEqual({ value: true });
  await push.succeed({ returnValue: false });
  expect(isOn('Push Notification')).toBe(false);

  // When reminders are turned on, the day that is shown is sent, too.
  const reminder = toggle('Send reminder');
  expect(reminder.input).toEqual({ allowReminder: true, reminderDays: 2 });
  screen.getByText('2 Days Before Game/Session');
  await reminder.fail(1);
  await load();
  expect(isOn('Send reminder')).toBe(false);
});

const SWITCHES = [
  ['Announcements', 'allowAnnouncements', 'changeannoucementsetting'],
  ['Events', 'allowEvents', 'changeeventsetting'],
  ['Requests', 'allowRequests', 'changerequestsetting'],
  ['Messages', 'allowMessages', 'changemessagesetting'],
  ['Allow Text Messages', 'allowTextMessages', 'changetextmsgsetting'],
  [`${SITE_NAME} News`, 'allowQuelvarisNews', 'changenewssetting'],
  ['Activity Feed', 'allowActivityFeed', 'changeactivityfeedsetting'],
  ['Game Summary', 'allowGameSummary', 'changegameresultsetting'],
] as const;

test.each(SWITCHES)('changes the setting of the switch "%s"', async (label, name, path) => {
  await openPage(NotificationScreen);
  // If the switch read another setting, nothing would be sent, because the others are already off.
  const others = Object.fromEntries(SWITCHES.map(([, other]) => [other, false]));
  const settings = { ...others, [name]: true, enableGameSummary: true };
  await lastCall('getnotificationsetting').succeed(settings);
  const switchesOn = SWITCHES.filter(([other]) => screen.getByLabelText(other).props.value);
  expect(switchesOn.map(([other]) => other)).toEqual([label]);
  fireEvent(screen.getByLabelText(label), 'valueChange', false);
  await lastCall('getnotificationsetting').succeed(settings);
  const change = calls.at(-1)!;
  expect([change.path, change.input]).toEqual([`/v3/me/${path}`, {}]);
});

test('sends the time of the reminder, and turns the reminder off', async () => {
  await openPage(NotificationScreen);
  await lastCall('getnotificationsetting').succeed({ allowReminder: true, reminderDays: 2 });
  fireEvent.press(screen.getByRole('combobox', { name: /^Remind Time/ }));
  fireEvent.press(screen.getByRole('option', { name: '4 Days Before Game/Session' }));
  expect(lastCall('changegameremindersetting').input).toEqual({ allowReminder: true, reminderDays: 4 });
  fireEvent(screen.getByLabelText('Send reminder'), 'valueChange', false);
  expect(lastCall('changegameremindersetting').input).toEqual({ allowReminder: false });
});
