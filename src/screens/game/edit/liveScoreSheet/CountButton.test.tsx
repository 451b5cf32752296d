import { fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { Pressable, Text } from '@/ui/kit';
import { InModalContext } from '@/ui/kit/Pressable';
import { CountButton } from './CountButton';

const element = { textContent: '', getBoundingClientRect: () => ({}) };

test('ignores a tap on a question that has just appeared under a counting finger on Android', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const [count, answer] = [jest.fn(), jest.fn()];
  render(
    <>
      <CountButton onPress={count}>
        <Text>PTS</Text>
      </CountButton>
      <InModalContext value={true}>
        <Pressable onPress={answer}>
          <Text>End Game</Text>
        </Pressable>
      </InModalContext>
    </>,
  );
  const start = performance.now();
  const answerAfter = (time: number) => {
    const nativeEvent = { pageX: 50, pageY: 300, timestamp: start + time };
    fireEvent.press(screen.getByText('End Game'), { nativeEvent, currentTarget: element });
    return answer.mock.calls.length;
  };
  fireEvent.press(screen.getByText('PTS'), { absoluteX: 50, absoluteY: 300 });
  expect([count.mock.calls.length, answerAfter(200), answerAfter(1000)]).toEqual([1, 0, 1]);
});
