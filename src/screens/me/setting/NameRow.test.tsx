import { fireEvent, render, screen } from '@testing-library/react-native';
import { NameRow } from './NameRow';

test('sends a changed name together with the school’s newest other name', () => {
  const onChange = jest.fn();
  render(<NameRow firstName="Robin" lastName="Hale" onChange={onChange} />);
  screen.rerender(<NameRow firstName="Robert" lastName="Hale" onChange={onChange} />);
  const change = (field: string, name: string) => {
    fireEvent.press(screen.getByText('Robert Hale'));
    fireEvent.changeText(screen.getByLabelText(field), name);
    fireEvent.press(screen.getByText('OK'));
  };
  change('Last Name', 'Hale');
  expect(onChange).not.toHaveBeenCalled();
  change('Last Name', 'Reed');
  expect(onChange).toHaveBeenLastCalledWith('Robert', 'Reed');
  change('Last Name', 'Hale');
  change('First Name', 'Bob');
  expect(onChange.mock.calls.slice(1)).toEqual([['Bob', 'Hale']]);
});
