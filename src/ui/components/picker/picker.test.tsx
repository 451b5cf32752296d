import { fireEvent, render, screen } from '@testing-library/react-native';
import { Picker } from './Picker';

test('shows its prompt while no option matches, and reports a choice of the same option again', () => {
  const onChange = jest.fn();
  const picker = (value: unknown) => (
    <Picker selectedValue={value} onValueChange={onChange} placeholder="Choose a sport">
      <Picker.Item label="Soccer" value={0} />
      <Picker.Item label="Tennis" value="t" />
    </Picker>
  );
  const { rerender } = render(picker(''));
  expect(screen.getByRole('combobox')).toHaveTextContent('Choose a sport');
  rerender(picker(0));
  expect(screen.getByRole('combobox')).toHaveTextContent('Soccer');
  fireEvent.press(screen.getByRole('combobox'));
  expect(screen.getByRole('option', { selected: true })).toHaveTextContent('Soccer');
  fireEvent.press(screen.getByRole('option', { name: 'Soccer' }));
  expect(onChange).toHaveBeenLastCalledWith(0, 0);
  expect(screen.queryByRole('option')).toBeNull();
});
