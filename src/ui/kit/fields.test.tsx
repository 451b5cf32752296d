import { fireEvent, render, screen } from '@testing-library/react-native';
import { Platform, ScrollView, TextInput, View } from 'react-native';
import { Content, Item, scrollToFirstError } from './formLayout';
import { Input, type InputProps } from './Input';

const field = () => screen.UNSAFE_getByType(TextInput);
afterEach(() => jest.restoreAllMocks());

test.each([
  [{ keyboardType: 'email-address' }, 'a@demo.test'],
  [{ keyboardType: 'email-address', multiline: true }, 'a@demo.test '],
  [{}, 'a@demo.test '],
] as const)('trims the text of single-line email fields only (properties: %j, reported text: "%s")', (props, taken) => {
  const onChangeText = jest.fn();
  render(<Input {...props} onChangeText={onChangeText} />);
  fireEvent.changeText(field(), 'a@demo.test ');
  expect(onChangeText).toHaveBeenCalledWith(taken);
});

test.each([
  ['phone-pad', '٢٠١-۵۵۵', '201-555'],
  ['ascii-capable', 'A٠٩,۰۹', 'A09,09'],
  ['number-pad', '2,5', '2,5'],
  ['numeric', '2,5', '2.5'],
  ['decimal-pad', '٢٫٥', '2.5'],
  // Input methods for Chinese and Japanese convert these digits themselves.
  ['numeric', '１２', '１２'],
  ['default', 'Room ٣, 2', 'Room ٣, 2'],
] as const)('with the keyboard "%s", reports the typed text "%s" as "%s"', (keyboardType, typed, reported) => {
  const onChangeText = jest.fn();
  render(<Input keyboardType={keyboardType} onChangeText={onChangeText} />);
  fireEvent.changeText(field(), typed);
  expect(onChangeText).toHaveBeenCalledWith(reported);
});

test('corrects a browser’s field without moving the cursor, but not while an input method composes a text', () => {
  jest.replaceProperty(Platform, 'OS', 'web');
  const onChangeText = jest.fn();
  const type = (value: string, cursor: number | null, isComposing = false) => {
    const target = { value, selectionStart: cursor, setSelectionRange: jest.fn() };
    fireEvent(field(), 'change', { target, nativeEvent: { isComposing } });
    return { shown: target.value, cursor: target.setSelectionRange.mock.lastCall };
  };
  render(<Input keyboardType="numeric" onChangeText={onChangeText} />);
  expect(type('1٣,5', 2)).toEqual({ shown: '13,5', cursor: [2, 2] });
  expect(type('1٣', 2, true)).toEqual({ shown: '1٣' });
  // Browsers throw an error if the cursor of an address is moved.
  screen.rerender(<Input keyboardType="email-address" onChangeText={onChangeText} />);
  expect(type('a@b.test\u00a0', null)).toEqual({ shown: 'a@b.test\u00a0' });
  expect(onChangeText.mock.calls.flat()).toEqual(['13,5', '1٣', 'a@b.test']);
});

test.each<[string, InputProps, string | undefined]>([
  ['repeats the name of a filled field', { 'aria-label': 'Owls', value: '12' }, 'Owls '],
  ['repeats a name that differs from the placeholder', { 'aria-label': 'Owls', placeholder: '0', value: '' }, 'Owls '],
  ['repeats the placeholder of a filled field', { placeholder: 'Email', value: 'a@b.test' }, 'Email '],
  ['says the placeholder of an empty field only once', { placeholder: 'Email', value: '' }, undefined],
  ['says the name of an empty field only once', { 'aria-label': 'Owls', value: '' }, undefined],
  [
    'says the name of a filled password only once',
    { placeholder: 'Password', value: 'x', secureTextEntry: true },
    undefined,
  ],
  ['gives a field without a name no hint', { value: '12' }, undefined],
])('on Android, %s', (_case, props, hint) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  render(<Input {...props} />);
  expect(field().props.accessibilityHint).toBe(hint);
});

test('scrolls each part of a page to its first marked field', () => {
  jest.useFakeTimers();
  const part = (tops: number[]) => (
    <Content>
      {tops.map(top => (
        <Item key={top} error testID={`${top}`} />
      ))}
    </Content>
  );
  render(
    <View>
      {part([80])}
      {part([900, 500])}
    </View>,
  );
  const parts = screen.UNSAFE_getAllByType(ScrollView).map(({ instance }) => instance);
  for (const instance of parts) Object.assign(instance, { scrollTo: jest.fn(), getInnerViewRef: () => instance });
  for (const { instance, props } of screen.UNSAFE_getAllByType(View)) {
    instance.measureLayout = (_part: unknown, tell: (left: number, top: number) => void) =>
      tell(0, Number(props.testID));
  }
  scrollToFirstError(() => {});
  jest.runAllTimers();
  expect(parts.map(({ scrollTo }) => scrollTo.mock.lastCall)).toEqual([[{ y: 20 }], [{ y: 440 }]]);
});
