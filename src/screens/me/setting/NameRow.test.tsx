import { fireEvent, render, screen } from '@testing-library/react-native';
import { NameRow } from './NameRow';

test('does not request the old name again after the school has changed it', () => {
  const ask = jest.fn();
  render(<NameRow firstName="Robin" lastName="Hale" onChange={ask} />);
  screen.rerender(<NameRow firstName="Robert" lastName="Hale" onChange={ask} />);
  const change = (lastName: string) => {
    fireEvent.press(screen.getByText('Robert Hale'));
    fireEvent.changeText(screen.getByLabelText('Last Name'), lastName);
    fireEvent.press(screen.getByText('OK'));
  };
  change('Hale');
  expect(ask).not.toHaveBeenCalled();
  change('Reed');
  expect(ask).toHaveBeenCalledWith('Robert', 'Reed');
});
