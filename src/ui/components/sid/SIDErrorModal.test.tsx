import { fireEvent, render, screen } from '@testing-library/react-native';
import { isSidValid } from '@/core/sidRequest';
import { SIDErrorModal, type SIDErrorModalProps } from './SIDErrorModal';

jest.mock('../html/AutoHeightWebView', () => ({ AutoHeightWebView: () => null }));

test('keeps the typed student ID when the dialog closes, and sends nothing while the field is empty', () => {
  const send = jest.fn();
  const dialog = (props: Partial<SIDErrorModalProps>) => (
    <SIDErrorModal
      showSIDModal
      sidModalData={{ code: 401, message: '' }}
      sidVO={{ label: 'Panther ID', scope: 7 }}
      schoolId="n1"
      isSendSIDRequestExecuting={false}
      sendSIDRequestFn={send}
      closeSIDModalFn={() => {}}
      {...props}
    />
  );
  const { rerender } = render(dialog({}));
  expect(screen.getByText(/You have a pending request to add your Panther ID, would you like/)).toBeTruthy();
  fireEvent.press(screen.getByText('Send SID Request'));
  const sendButton = () => screen.getAllByText('Send SID Request').at(-1)!;
  fireEvent.press(sendButton());
  expect(send).not.toHaveBeenCalled();
  // An Arabic keyboard writes these digits.
  fireEvent.changeText(screen.getByPlaceholderText('Please Enter Panther ID'), '٠٠٤٢');
  rerender(dialog({ showSIDModal: false }));
  rerender(dialog({}));
  fireEvent.press(sendButton());
  expect(send).toHaveBeenCalledWith('n1', 7, '0042');
});

test.each([
  ['accepts an ID of the required length', '1234', { charType: 1, minNumChar: 4, maxNumChar: 4 }, true],
  ['rejects a letter in an ID of digits', '12a4', { charType: 1, minNumChar: 4, maxNumChar: 4 }, false],
  ['accepts an ID of letters', 'abc', { charType: 2, minNumChar: 1, maxNumChar: 5 }, true],
  ['rejects an ID that is too short', 'a1', { charType: 0, minNumChar: 3, maxNumChar: 0 }, false],
  ['accepts any ID length if no limit is set', '123', { charType: 1, minNumChar: null, maxNumChar: null }, true],
  ['rejects an accented letter in an ID of letters', 'né', { charType: 2 }, false],
  ['rejects a short ID even if its kind of characters is unknown', 'a1', { charType: 9, minNumChar: 3 }, false],
  ['accepts spaces and signs in an ID of any characters', 'a-1 b', { charType: 0, minNumChar: 3, maxNumChar: 0 }, true],
])('%s', (_case, value, setting, isGood) => expect(isSidValid(value, setting)).toBe(isGood));
