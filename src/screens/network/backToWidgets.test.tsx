import { act, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { ToastHelper } from '@/core/ToastHelper';
import { switchNetworkView } from './actions';
import { NetworkScreen } from './NetworkScreen';

jest.mock('./homes', () => ({ homeOf: () => () => null }));
// `WidgetPages` measures itself with `getBoundingClientRect`, which doesn't exist in tests.
jest.mock('./networkWidget/WidgetPages', () => ({ WidgetPages: () => null }));
jest.mock('@/ui/components/drawer/DrawerX', () => ({ DrawerX: ({ children }: any) => children }));

test('shows the school’s widgets at once when the user returns from a home, also without a connection', async () => {
  const store = StoreManager.getStore();
  let isBroken = false;
  const networkWidgetVm = { id: 's1', name: 'Mark College', showSwitchNetwork: true, isMadnessEnabled: true };
  jest.spyOn(ApiService, 'get').mockImplementation(() => {});
  jest.spyOn(ApiService, 'post').mockImplementation((path, _input, onSuccess, onFailure) => {
    if (isBroken) onFailure?.({ code: 1, message: 'No connection' });
    else if (path.endsWith('networkwidget')) onSuccess?.({ networkWidgetVm });
    else onSuccess?.({ id: 's1', isUseNetworkWidgetEnabled: true });
  });
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  await act(async () => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  render(
    <Provider store={store}>
      <NetworkScreen />
    </Provider>,
  );
  expect(screen.root).toHaveTextContent(/^MARK COLLEGEBracket Challenge$/);
  expect(screen.getByRole('button', { name: 'My Networks' })).toBeOnTheScreen();

  isBroken = true;
  await act(async () => void store.dispatch(switchNetworkView(1)));
  expect(screen.queryByText('MARK COLLEGE')).toBeNull();
  await act(async () => void store.dispatch(switchNetworkView(0)));
  expect(screen.getByText('MARK COLLEGE')).toBeOnTheScreen();
  expect(toast).toHaveBeenCalledTimes(1);
});
