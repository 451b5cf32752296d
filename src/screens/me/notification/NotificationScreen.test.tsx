import { fireEvent, screen } from '@testing-library/react-native';
import { calls, lastCall, openPage } from '@/testing/page';
import { NotificationScreen } from './NotificationScreen';

test('a switch shows what the server holds once its change has ended', async () => {
  await openPage(NotificationScreen);
  const settings = { allowReminder: false, reminderDays: 2, allowEvents: true, allowPushNotification: false };
  const load = (held = {}) => lastCall('getnotificationsetting').succeed({ ...settings, ...held });
  await load();
  const isOn = (name: string) => screen.getByLabelText(name).props.value;
  const turn = (name: string) => {
    fireEvent(screen.getByLabelText(name), 'valueChange', !isOn(name));
    return calls.at(-1)!;
  };

  // The server inverts what it holds: what another window has turned off already stays so.
  turn('Events');
  await load({ allowEvents: false });
  expect([calls.at(-1)!.path, isOn('Events')]).toEqual(['/v3/me/getnotificationsetting', false]);

  turn('Events');
  turn('Events');
  await load({ allowEvents: false });
  await lastCall('changeeventsetting').succeed();
  await load({ allowEvents: true });
  // Whether a lost reply stood for a change is the server's to say.
  await lastCall('changeeventsetting').fail(1);
  await load();
  expect(isOn('Events')).toBe(true);

  await turn('Push Notification').succeed({ returnValue: false });
  expect(isOn('Push Notification')).toBe(false);

  // Turned on, reminders go out on the day that is shown.
  const reminder = turn('Send reminder');
  expect(reminder.input).toEqual({ allowReminder: true, reminderDays: 2 });
  screen.getByText('2 Days Before Game/Session');
  await reminder.fail(1);
  await load();
  expect(isOn('Send reminder')).toBe(false);
});
