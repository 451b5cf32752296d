import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { HiddenCardInput, useKeyboardCardReader } from './keyboardCardReader';

/** Imitates a phone's text field: it ignores a new text if the caller has not seen the latest key yet. */
const mockPhone = { text: '', keys: 0 };
jest.mock('react-native/Libraries/Utilities/codegenNativeCommands', () => ({
  __esModule: true,
  default: () => ({
    focus: () => {},
    blur: () => {},
    setTextAndSelection: (_: unknown, keys: number, text: string) => {
      if (keys === mockPhone.keys) mockPhone.text = text;
    },
  }),
}));
jest.mock('react-native/Libraries/Components/TextInput/TextInput', () =>
  jest.requireActual('react-native/Libraries/Components/TextInput/TextInput'),
);

const onCard = jest.fn();
function Desk() {
  useKeyboardCardReader(onCard, true);
  return <HiddenCardInput />;
}

/** Types like a card reader. The page is rendered after each part. */
async function type(...parts: string[]) {
  const field = screen.getByLabelText('Swiping...');
  const fireFieldEvent = (event: string) =>
    fireEvent(field, event, { nativeEvent: { text: mockPhone.text, eventCount: mockPhone.keys } });
  for (const part of parts) {
    await act(async () => {
      for (const key of part) {
        if (key !== '\n') {
          mockPhone.text += key;
          mockPhone.keys++;
        }
        fireFieldEvent(key === '\n' ? 'submitEditing' : 'change');
      }
    });
  }
}

test('reads each card separately, even when its last key and Enter arrive together', async () => {
  render(<Desk />);
  await type('%1', '?\n', '%2', '?\n', '%2?', '\n\n', '%2?\n');
  expect(onCard.mock.calls.flat().filter(Boolean)).toEqual(['%1?', '%2?', '%2?', '%2?']);
});
