import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/kit';
import { LoadingButton } from './LoadingButton';

test('ignores taps and hides its colour while loading', () => {
  const onPress = jest.fn();
  const style = Object.freeze({ backgroundColor: 'purple', margin: 4 });
  const button = (isLoading: boolean) => (
    <LoadingButton success isLoading={isLoading} style={style} onPress={onPress}>
      <Text>Join</Text>
    </LoadingButton>
  );
  const buttonStyle = () => StyleSheet.flatten(screen.getByRole('button').props.style);
  render(button(true));
  fireEvent.press(screen.getByText('Join'));
  expect(onPress).not.toHaveBeenCalled();
  expect(buttonStyle()).toMatchObject({ margin: 4 });
  expect(buttonStyle().backgroundColor).not.toBe('purple');

  screen.rerender(button(false));
  fireEvent.press(screen.getByText('Join'));
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(buttonStyle()).toMatchObject(style);
});
