import { render, screen, userEvent } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { HiddenCardInput } from '@/ui/kit';
import { CardReader } from './CardReader';

test('keeps the hidden field for late cards on Android after the desk is closed', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(34);
  const onRead = jest.fn();
  const app = (isReady: boolean, hasModal = false) => (
    <>
      <HiddenCardInput />
      <CardReader tips="" isReady={isReady} onRead={onRead} onReady={() => {}} onLost={() => {}} />
      {hasModal && <HiddenCardInput />}
    </>
  );
  const field = () => screen.getByLabelText('Swiping...', { exact: true });
  const { rerender } = render(app(true));
  const atDesk = field();
  rerender(app(false));
  const fieldAfterClose = field();
  expect(fieldAfterClose).not.toBe(atDesk);
  // The fields of a dialog request the focus themselves.
  rerender(app(false, true));
  expect(field()).toBe(fieldAfterClose);
  await userEvent.type(field(), '%1?', { submitEditing: true });
  expect(onRead).not.toHaveBeenCalled();
});
