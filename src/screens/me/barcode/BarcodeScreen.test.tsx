import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { chooseNetwork } from '@/core/shownSchool';
import { StoreManager } from '@/core/store/StoreManager';
import { lastCall, openPage, press } from '@/testing/page';
import { BarcodeScreen } from './BarcodeScreen';

const store = StoreManager.getStore();
const cardOf = (networkId: string) => ({
  isJoinAnySchool: true,
  networkId,
  schoolName: `School ${networkId}`,
  barcodeVm: { picture: '', name: 'Robin', birthDay: '03/05/2001', barcode: `B-${networkId}` },
});

test('shows the barcode of the school in the title, and never that of another one', () => {
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  const requestedIds: string[] = [];
  let answer: (id: string, onSuccess: any, onFailure: any) => void = (id, onSuccess) => onSuccess(cardOf(id || 'n1'));
  jest.spyOn(ApiService, 'post').mockImplementation((_path, input, onSuccess, onFailure) => {
    requestedIds.push(input!.entityId as string);
    answer(input!.entityId as string, onSuccess, onFailure);
  });
  render(
    <Provider store={store}>
      <BarcodeScreen />
    </Provider>,
  );
  expect(screen.root).toHaveTextContent(/^School n1Robin03\/05\/2001Scan the barcode/);
  screen.getByRole('img', { name: 'B-n1' });

  act(() => void store.dispatch(chooseNetwork('n1', 'School n1')));
  expect(requestedIds).toEqual(['']);

  answer = (_id, _onSuccess, onFailure) => onFailure({ code: 1, message: 'No way' });
  act(() => void store.dispatch(chooseNetwork('n2')));
  screen.getByText('No way');
  expect(screen.queryByLabelText('B-n1')).toBeNull();

  answer = (id, onSuccess) => onSuccess(cardOf(id));
  fireEvent.press(screen.getByText('Try Again'));
  screen.getByText('School n2');
  screen.getByLabelText('B-n2');
  expect(requestedIds).toEqual(['', 'n2', 'n2']);
});

test('offers to find a school to a member without one, and shows no barcode', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await openPage(BarcodeScreen);
  await lastCall('getbarcode').succeed({ ...cardOf('n1'), isJoinAnySchool: false });
  expect(screen.queryByLabelText('B-n1')).toBeNull();
  await press('Find and join a Network');
  expect(navigate).toHaveBeenLastCalledWith('APP_DISCOVER_SEARCH_NETWORK');
});
