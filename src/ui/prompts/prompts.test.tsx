import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Linking, Modal } from 'react-native';
import { updateAppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { callHost } from '@/core/prompts';
import { CommonLoginModal } from './CommonLoginModal';
import { CommonUpgradeModal } from './CommonUpgradeModal';

describe('CommonLoginModal', () => {
  const showLogin = (onCancel?: () => void) => act(() => callHost('login', host => host.show(onCancel)));
  const settle = () => act(() => jest.runAllTimers());
  beforeEach(() => {
    jest.useFakeTimers();
    render(<CommonLoginModal />);
  });
  afterEach(() => jest.useRealTimers());

  test('treats Back as Cancel, and calls only the callback of the latest `show`', () => {
    const first = jest.fn();
    const second = jest.fn();
    showLogin(first);
    act(() => screen.UNSAFE_getByType(Modal).props.onRequestClose());
    settle();
    expect(first).toHaveBeenCalledTimes(1);

    showLogin(second);
    showLogin();
    fireEvent.press(screen.getByText('Cancel'));
    settle();
    expect(screen.queryByText('Cancel')).toBeNull();
    expect([first.mock.calls.length, second.mock.calls.length]).toEqual([1, 0]);
  });

  test('opens the sign-in page after a tap on Login, without calling the callback', () => {
    const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation();
    const onCancel = jest.fn();
    showLogin(onCancel);
    fireEvent.press(screen.getByText('Login'));
    settle();
    expect(navigate).toHaveBeenCalledWith(Routes.app.self);
    expect(onCancel).not.toHaveBeenCalled();
  });
});

test('announces each newer version once', async () => {
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  const announce = (version: string) =>
    act(async () => callHost('upgrade', host => host.checkIfNeedUpgrade(version, 'https://store.test/app')));
  updateAppConfig({ APP_CLIENT_VERSION: '2.3.3' });
  render(<CommonUpgradeModal />);

  await announce('2.3.3');
  expect(screen.queryByText('Update')).toBeNull();
  await announce('100.0.0');
  await waitFor(() => screen.getByText(/100\.0\.0/));
  fireEvent.press(screen.getByText('Update'));
  expect(open).toHaveBeenCalledWith('https://store.test/app');

  for (const version of ['100.0.0', '99.0.0']) await announce(version);
  expect(screen.queryByText('Update')).toBeNull();
  await announce('100.0.1');
  await waitFor(() => screen.getByText(/100\.0\.1/));
});
