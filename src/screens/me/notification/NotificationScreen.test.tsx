import { fireEvent, screen } from '@testing-library/react-native';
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

  await toggle('Push Notification').succeed({ returnValue: false });
  expect(isOn('Push Notification')).toBe(false);

  // When reminders are turned on, the day that is shown is sent, too.
  const reminder = toggle('Send reminder');
  expect(reminder.input).toEqual({ allowReminder: true, reminderDays: 2 });
  screen.getByText('2 Days Before Game/Session');
  await reminder.fail(1);
  await load();
  expect(isOn('Send reminder')).toBe(false);
});
