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
  fireEvent.changeText(screen.getByPlaceholderText('Please Enter Panther ID'), '0042');
  rerender(dialog({ showSIDModal: false }));
  rerender(dialog({}));
  fireEvent.press(sendButton());
  expect(send).toHaveBeenCalledWith('n1', 7, '0042');
});

test.each([
  ['1234', { charType: 1, minNumChar: 4, maxNumChar: 4 }, true],
  ['12a4', { charType: 1, minNumChar: 4, maxNumChar: 4 }, false],
  ['abc', { charType: 2, minNumChar: 1, maxNumChar: 5 }, true],
  ['a1', { charType: 0, minNumChar: 3, maxNumChar: 0 }, false],
  ['123', { charType: 1, minNumChar: null, maxNumChar: null }, true],
  ['né', { charType: 2 }, false],
  ['a1', { charType: 9, minNumChar: 3 }, false],
  ['a-1 b', { charType: 0, minNumChar: 3, maxNumChar: 0 }, true],
])('validates the ID %s (row index %#)', (value, setting, isGood) => expect(isSidValid(value, setting)).toBe(isGood));
