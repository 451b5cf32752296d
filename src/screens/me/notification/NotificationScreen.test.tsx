import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { NotificationScreen } from './NotificationScreen';

test('a switch shows what the server holds once its change has ended', () => {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => {
    onSuccess?.({ allowReminder: false, reminderDays: 2, allowEvents: true, allowPushNotification: false });
  });
  const calls: { path: string; input: unknown; succeed: (data?: unknown) => void; fail: () => void }[] = [];
  jest.spyOn(ApiService, 'post').mockImplementation((path, input, onSuccess, onFailure) => {
    const end = (work?: () => void) => act(() => work?.());
    calls.push({
      path,
      input,
      succeed: data => end(() => onSuccess?.(data)),
      fail: () => end(() => onFailure?.({ code: 1, message: 'No way' })),
    });
  });
  render(
    <Provider store={store}>
      <NotificationScreen />
    </Provider>,
  );
  const isOn = (name: string) => screen.getByLabelText(name).props.value;
  const turn = (name: string) => {
    fireEvent(screen.getByLabelText(name), 'valueChange', !isOn(name));
    return calls.at(-1)!;
  };

  const first = turn('Events');
  const second = turn('Events');
  expect([first.path, isOn('Events')]).toEqual(['/v3/me/changeeventsetting', true]);
  // Whether a lost reply stood for a change is the server's to say.
  second.fail();
  expect(isOn('Events')).toBe(true);

  turn('Push Notification').succeed({ returnValue: false });
  expect(isOn('Push Notification')).toBe(false);

  // Turned on, reminders go out on the day that is shown.
  const reminder = turn('Send reminder');
  expect(reminder.input).toEqual({ allowReminder: true, reminderDays: 2 });
  screen.getByText('2 Days Before Game/Session');
  reminder.fail();
  expect(isOn('Send reminder')).toBe(false);
});
