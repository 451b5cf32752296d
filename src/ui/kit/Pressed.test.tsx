import { fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { Button } from './Button';

const onPress = jest.fn();
let now = 0;
/** A finger's tap, some time after the one before. */
const tap = (name: string, later: number, pageY = 100) => {
  now += later;
  fireEvent.press(screen.getByText(name), { nativeEvent: { pageX: 50, pageY, timestamp: now } });
};
const page = (...buttons: string[]) => (
  <View>
    {buttons.map((text, place) => (
      <Button key={place} onPress={() => onPress(text)}>
        {text}
      </Button>
    ))}
  </View>
);

test('the second half of a double tap presses only what the first half has pressed', () => {
  const { rerender } = render(page('Points 4', 'Pause'));
  tap('Points 4', 1000);
  rerender(page('Points 5', 'Pause'));
  tap('Points 5', 120);
  tap('Pause', 120, 160);
  rerender(page('Points 5', 'Resume'));
  tap('Resume', 250, 163);
  // It has slid under the finger, which goes on tapping.
  tap('Points 5', 250, 163);
  tap('Resume', 500, 163);
  expect(onPress.mock.calls.flat()).toEqual(['Points 4', 'Points 5', 'Pause', 'Resume']);
});
