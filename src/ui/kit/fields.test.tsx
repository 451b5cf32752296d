import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, TextInput, View } from 'react-native';
import { Content, Item, scrollToFirstError } from './formLayout';
import { Input } from './Input';

test.each([
  [{ keyboardType: 'email-address' }, 'a@demo.test'],
  [{ keyboardType: 'email-address', multiline: true }, 'a@demo.test '],
  [{}, 'a@demo.test '],
] as const)('trims the text of single-line email fields only (properties: %j, reported text: "%s")', (props, taken) => {
  const onChangeText = jest.fn();
  render(<Input {...props} onChangeText={onChangeText} />);
  fireEvent.changeText(screen.UNSAFE_getByType(TextInput), 'a@demo.test ');
  expect(onChangeText).toHaveBeenCalledWith(taken);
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
