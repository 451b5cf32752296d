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

const MEMBER = {
  memberId: 'm1',
  albumId: 'a1',
  userName: 'Robin Hale',
  firstName: 'Robin',
  lastName: 'Hale',
  gender: 'Male',
  language: 'en',
  profileType: 2,
  birthdate: '3/5/2001',
};
/** The member as the server sends them. */
let memberBasicInfo: object;

beforeEach(() => {
  toasts.length = 0;
  posted.length = 0;
  memberBasicInfo = MEMBER;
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
const choose = (row: RegExp, name: string) => {
  fireEvent.press(screen.getByRole('combobox', { name: row }));
  fireEvent.press(screen.getByRole('option', { name }));
};
const chooseLanguage = (name: string) => choose(/Language/, name);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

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

test('sends each change in a separate request', () => {
  refused = /^$/;
  open();
  posted.length = 0;
  fireEvent.press(screen.getByLabelText('User Name Robin Hale'));
  fireEvent.changeText(screen.getByLabelText('First Name'), 'Ann');
  fireEvent.changeText(screen.getByLabelText('Last Name'), 'Reed');
  press('OK');
  choose(/Participate As/, 'Non-Binary');
  choose(/type of league/, "Women's Leagues");
  fireEvent.press(screen.getByLabelText('Birthday 2001-03-05'));
  fireEvent.press(screen.getByText('12'));
  press('Confirm');
  const profileTypes = ['Public within Quelvaris', 'Friends Only', 'Friends and Networks', 'Private', 'Public'];
  for (const type of profileTypes) choose(/Profile Type/, type);
  expect(posted).toEqual([
    ['/me/requests/changename', { firstName: 'Ann', lastName: 'Reed' }],
    ['/v3/me/requests/changegender', { gender: 'Female', nonBinary: true }],
    ['me/requests/changedob', { dob: '03-12-2001' }],
    ...[0, 1, 2, 3, 4].map(profileType => ['/v3/me/changeprofiletype', { profileType }]),
  ]);
  expect(screen.root).toHaveTextContent(/Update name from Robin Hale to Ann Reed\..*Update gender to NonBinary\./);
  expect(screen.root).toHaveTextContent(/Birthday2001-03-12LanguageEnglishProfile TypePublicChange Password/);
});

const REQUESTED = {
  changedUserName: 'Robin Reed',
  changedGender: 'Female',
  changedBirthdate: '3/6/2001',
};

test.each([
  ['name from Robin Hale to Robin Reed', 'isUserNameChanged', 'cancelnamechange'],
  ['gender to Female', 'isGenderChanged', 'cancelgenderchange'],
  ['birthdate from 3/5/2001 to 3/6/2001', 'isBirthdateChanged', 'cancelbirthdatechange'],
])('cancels the request to update the %s', (change, isPending, path) => {
  refused = /^$/;
  memberBasicInfo = { ...MEMBER, ...REQUESTED, [isPending]: true };
  open();
  screen.getByText(`Pending Request: Update ${change}.`);
  press('Cancel');
  expect(posted.at(-1)).toEqual([`/v3/me/requests/${path}`, {}]);
});

test('does not show the gender if the school hides it', () => {
  refused = /^$/;
  memberBasicInfo = { ...MEMBER, hideGender: true };
  open();
  screen.getByText('2001-03-05');
  expect(screen.queryByText(/Participate As/)).toBeNull();
});

test('signs the member out after the account is deleted, even if the device stays registered', async () => {
  refused = /unregister/;
  open();
  fireEvent.press(screen.getByText('Delete Account'));
  expect(posted.at(-1)).toEqual(['/v4/me/deleteme', {}]);
  await waitFor(() => expect(store.getState().session.userId).toBeFalsy());
});

test("uploads the member's photo, and saves it even if the page closes during the upload", async () => {
  refused = /^$/;
  const files = [{ uri: 'data:image/png;base64,', fileName: 'me.png' }];
  jest.spyOn(ImagePickerHelper, 'handleUploadPhoto').mockImplementation((_options, onPicked) => onPicked({ files }));
  const upload = jest.spyOn(ApiService, 'postFileToServer').mockImplementation(async () => {});
  open();
  await act(async () => fireEvent.press(screen.getByText('Change Avatar')));
  screen.unmount();
  await waitFor(() => expect(upload).toHaveBeenCalled());
  const [form, width, height, succeed] = upload.mock.calls[0]!;
  expect(Object.fromEntries(form as never)).toEqual({
    Filedata: expect.objectContaining({ name: 'me.png' }),
    UploadType: '0',
    folder: '/~/Images/Members/Uploaded/-0-a1',
  });
  expect([width, height]).toEqual([128, 128]);
  succeed!({ data: ['https://demo.test/me.png', '/me.png'] });
  expect(posted.at(-1)).toEqual(['/v3/me/changememberphoto', { photoUrl: '/me.png' }]);
});
