import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { mountHost } from '@/core/prompts';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { ImagePickerHelper } from '@/ui/components/media/ImagePickerHelper';
import { MeSettingScreen } from './MeSettingScreen';

const store = StoreManager.getStore();
const toasts: (string | undefined)[] = [];
mountHost('toast', { show: ({ text }) => toasts.push(text), hide: () => toasts.pop() });
mountHost('alert', { show: ({ buttons }) => buttons[0]?.onPress?.() });

const refuse = { code: 7, message: 'No way' };
let refused: RegExp;
const posted: unknown[] = [];

beforeEach(() => {
  toasts.length = 0;
  posted.length = 0;
  const memberBasicInfo = {
    memberId: 'm1',
    firstName: 'Robin',
    lastName: 'Hale',
    language: 'en',
    birthdate: '3/5/2001',
  };
  const answer = (path: string, onSuccess?: any, onFailure?: any) =>
    refused.test(path) ? onFailure?.(refuse) : onSuccess?.({ memberBasicInfo });
  jest.spyOn(ApiService, 'get').mockImplementation((path, _input, ...ends) => answer(path, ...ends));
  jest.spyOn(ApiService, 'post').mockImplementation((path, input, ...ends) => {
    posted.push([path, input]);
    answer(path, ...ends);
  });
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
});

const open = () =>
  render(
    <Provider store={store}>
      <MeSettingScreen />
    </Provider>,
  );
const chooseLanguage = (name: string) => {
  fireEvent.press(screen.getByRole('combobox', { name: /Language/ }));
  fireEvent.press(screen.getByRole('option', { name }));
};

test('reverts a setting when the server refuses it', () => {
  refused = /changelanguage/;
  open();
  screen.getByText('2001-03-05');
  chooseLanguage('Chinese');
  expect(toasts).toEqual(['No way']);
  screen.getByRole('combobox', { name: 'Language English' });

  refused = /^$/;
  chooseLanguage('Chinese');
  expect(posted.at(-1)).toEqual(['/v3/me/changelanguage', { language: 'zh' }]);
  expect(toasts).toEqual(['Updated Successfully']); // the error message is closed
  screen.getByRole('combobox', { name: 'Language Chinese' });
});

test('signs the member out after the account is deleted, even if the device stays registered', async () => {
  refused = /unregister/;
  open();
  fireEvent.press(screen.getByText('Delete Account'));
  expect(posted.at(-1)).toEqual(['/v4/me/deleteme', {}]);
  await waitFor(() => expect(store.getState().session.userId).toBeFalsy());
});

test("saves the member's photo even if the page closes during the upload", async () => {
  refused = /^$/;
  const files = [{ uri: 'data:image/png;base64,', fileName: 'me.png' }];
  jest.spyOn(ImagePickerHelper, 'handleUploadPhoto').mockImplementation((_options, onPicked) => onPicked({ files }));
  const upload = jest.spyOn(ApiService, 'postFileToServer').mockImplementation(async () => {});
  open();
  await act(async () => fireEvent.press(screen.getByText('Change Avatar')));
  screen.unmount();
  await waitFor(() => expect(upload).toHaveBeenCalled());
  upload.mock.calls[0]![3]!({ data: ['https://demo.test/me.png', '/me.png'] });
  expect(posted.at(-1)).toEqual(['/v3/me/changememberphoto', { photoUrl: '/me.png' }]);
});
