import { decimalNumber, wholeNumber } from './numbers';

test('removes everything from a typed text that isn’t part of a number', () => {
  expect(['05', '0', 'a1-2'].map(wholeNumber)).toEqual(['5', '0', '12']);
  expect(['0.5', '01.5', '1,5', '1.5.2', '1.'].map(decimalNumber)).toEqual(['0.5', '1.5', '15', '1.52', '1.']);
});
