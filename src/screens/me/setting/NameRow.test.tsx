import { fireEvent, render, screen } from '@testing-library/react-native';
import { NameRow } from './NameRow';

test('sends the school’s newest first name when the user changes the last name', () => {
  const onChange = jest.fn();
  render(<NameRow firstName="Robin" lastName="Hale" onChange={onChange} />);
  screen.rerender(<NameRow firstName="Robert" lastName="Hale" onChange={onChange} />);
  const change = (lastName: string) => {
    fireEvent.press(screen.getByText('Robert Hale'));
    fireEvent.changeText(screen.getByLabelText('Last Name'), lastName);
    fireEvent.press(screen.getByText('OK'));
  };
  change('Hale');
  expect(onChange).not.toHaveBeenCalled();
  change('Reed');
  expect(onChange).toHaveBeenCalledWith('Robert', 'Reed');
});
