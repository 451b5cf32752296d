import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { MyNetworksScreen } from './MyNetworksScreen';

test('switches to the tapped school before the list closes', () => {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  jest.spyOn(ApiService, 'post').mockImplementation(() => {});
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => {
    onSuccess?.([{ id: 'n1', name: 'Hill', logo: '' }]);
  });
  const steps: unknown[] = [];
  jest.spyOn(NavigationService, 'goBack').mockImplementation(() => void steps.push('back'));
  const dispatch = store.dispatch;
  jest.spyOn(store, 'dispatch').mockImplementation((action: any) => {
    if (action.type === 'screens.network.myNetworks.switchNetwork') steps.push([action.networkId, action.name]);
    return dispatch(action);
  });

  render(
    <Provider store={store}>
      <MyNetworksScreen />
    </Provider>,
  );
  fireEvent.press(screen.getByText('Hill'));
  expect(steps).toEqual([['n1', 'Hill'], 'back']);
});
