import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, ScrollView } from 'react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { handleAccountRequirement } from '@/core/screens/accountRequirements';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { ToastHelper } from '@/core/ToastHelper';
import { lastCall, openPage, press } from '@/testing/page';
import { SignatureView } from '@/ui/components/media/SignatureView';
import { SignWaiverScreen } from './SignWaiverScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const WAIVERS = [
  { id: 'w1', waiverRequestFrom: 'Hill', content: 'A', questions: ['Why?'], waiverForOption: 'league' },
  { id: 'w2', waiverRequestFrom: 'Lake', content: 'B', requireDigitalSignature: true },
];

const toastWith = (text: string) => expect.objectContaining({ text });

test('keeps separate answers for each waiver, and stays open until all waivers are signed', () => {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  const sent: any[] = [];
  jest.spyOn(ApiService, 'post').mockImplementation((path, input, onSuccess) => {
    if (path.endsWith('waiverrequests')) onSuccess?.({ signWaiverRequestsVm: WAIVERS });
    if (path === '/v3/me/signwaiver') {
      sent.push(input);
      onSuccess?.(null);
    }
  });
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  const reopenMainTabs = jest.spyOn(NavigationService, 'reopenMainTabs').mockImplementation(() => {});
  render(
    <Provider store={store}>
      <SignWaiverScreen />
    </Provider>,
  );

  expect(screen.root).toHaveTextContent(/Waiver from: Hill.*Why\?SignWaiver from: Lake/);
  const first = () => screen.getAllByRole('checkbox')[0]!;
  const sign = () => fireEvent.press(screen.getAllByText('Sign')[0]!);
  sign();
  expect(toast).toHaveBeenLastCalledWith(
    toastWith('You must agree to the terms and conditions\n"Why?" Please Input An Answer'),
  );
  fireEvent.press(first());
  sign();
  expect(toast).toHaveBeenLastCalledWith(toastWith('"Why?" Please Input An Answer'));
  expect(sent).toEqual([]);
  fireEvent.changeText(screen.getByLabelText('Why?'), ' Fun');
  sign();
  expect(sent).toEqual([
    {
      acceptTerms: true,
      waiverRequestId: 'w1',
      waiverFor: 'league',
      digitalSignatureBase64: null,
      waiverQuestionAnswers: [' Fun'],
    },
  ]);
  expect(reopenMainTabs).not.toHaveBeenCalled();

  fireEvent.press(first());
  sign();
  expect(toast).toHaveBeenLastCalledWith(toastWith('Please leave a digital signature before you sign it.'));
  expect(sent).toHaveLength(1);
  act(() => screen.UNSAFE_getByType(SignatureView).props.onSave!({ encoded: 'iVBOR' }));
  sign();
  expect(sent[1]).toMatchObject({ waiverRequestId: 'w2', digitalSignatureBase64: 'iVBOR', waiverQuestionAnswers: [] });
  expect(reopenMainTabs).toHaveBeenCalledTimes(1);
});

test('removes a waiver that was signed although the reply was lost, and shows one that is left', async () => {
  await openPage(SignWaiverScreen);
  await lastCall('waiverrequests').succeed({ signWaiverRequestsVm: [{ id: 'w1' }, { id: 'w2' }] });
  const pager = screen.UNSAFE_getAllByType(ScrollView).find(({ props }) => props.pagingEnabled)!;
  const { width } = Dimensions.get('window');
  fireEvent.scroll(pager, { nativeEvent: { contentOffset: { x: width } } });
  screen.getByText('2 / 2');
  fireEvent.press(screen.getAllByRole('checkbox')[1]!);
  await press('Sign');
  const firstLoad = lastCall('waiverrequests');
  await lastCall('signwaiver').fail(1, { isUnreachable: true });
  expect(lastCall('waiverrequests')).not.toBe(firstLoad);
  await lastCall('waiverrequests').succeed({ signWaiverRequestsVm: [{ id: 'w1' }] });
  expect(screen.getAllByRole('checkbox')).toHaveLength(1);
  expect(pager.instance.scrollTo).toHaveBeenLastCalledWith(expect.objectContaining({ x: 0 }));

  const reopenMainTabs = jest.spyOn(NavigationService, 'reopenMainTabs').mockReset();
  fireEvent.press(screen.getByRole('checkbox'));
  await press('Sign');
  await lastCall('signwaiver').fail(1, { isUnreachable: true });
  await lastCall('waiverrequests').succeed({ signWaiverRequestsVm: [] });
  expect(reopenMainTabs).toHaveBeenCalledTimes(1);
});

test('opens again only after an hour if there was nothing to sign', async () => {
  jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const demands = { needSignWaiver: true, needShowSignWaiverPrompt: true };
  const opens = () => handleAccountRequirement(demands, 'APP_TEAM');
  await openPage(SignWaiverScreen);
  await lastCall('waiverrequests').succeed({ needSignWaiver: true, signWaiverRequestsVm: [] });
  screen.getByText('There is nothing to sign.');
  screen.getByRole('button', { name: 'Back' });
  expect(opens()).toBe(false);

  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000);
  expect(opens()).toBe(true);
  now.mockRestore();
  act(() => void StoreManager.getStore().dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm2' } }));
  expect(opens()).toBe(true);
});
