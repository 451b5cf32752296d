import { fireEvent, render, screen } from '@testing-library/react-native';
import { Pressed, Text } from '@/ui/kit';
import { InWindow } from '@/ui/kit/Pressed';
import { CountButton } from './CountButton';

const ELEMENT = { textContent: '', getBoundingClientRect: () => ({}) };
const fingerAt = (timestamp: number) => ({
  nativeEvent: { pageX: 50, pageY: 50, timestamp },
  currentTarget: ELEMENT,
});

test('a finger that counts answers no question that has just come up under it', () => {
  const [count, answer] = [jest.fn(), jest.fn()];
  render(
    <>
      <CountButton onPress={count}>
        <Text>PTS</Text>
      </CountButton>
      <InWindow value={true}>
        <Pressed onPress={answer}>
          <Text>End Game</Text>
        </Pressed>
      </InWindow>
    </>,
  );
  fireEvent(screen.getByText('PTS'), 'touchStart', fingerAt(1000));
  fireEvent.press(screen.getByText('PTS'));
  fireEvent.press(screen.getByText('End Game'), fingerAt(1200));
  expect([count, answer].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  fireEvent.press(screen.getByText('End Game'), fingerAt(2000));
  expect(answer).toHaveBeenCalled();
});
