import { decimalNumber, wholeNumber } from './numbers';

test('only numbers can be typed', () => {
  expect(['05', '0', 'a1-2'].map(wholeNumber)).toEqual(['5', '0', '12']);
  expect(['0.5', '01.5', '1,5', '1.5.2', '1.'].map(decimalNumber)).toEqual(['0.5', '1.5', '15', '1.52', '1.']);
});
