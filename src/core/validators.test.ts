import { isEmail, isFilled, isPassword } from './validators';

test.each([
  [
    isEmail,
    ['a@b', "o'neil+x@mail.school-1.edu", undefined],
    ['', 'abc', 'a..b@c.d', 'a@-b.c', 'a@b_c.d', `${'a'.repeat(65)}@b.c`],
  ],
  [isPassword, ['abcdefg1', '1 2 3 4a', undefined], ['abcdef1', 'abcdefgh', '12345678', '']],
  [isFilled, ['a'], ['', '  ', undefined]],
])('accepts only valid values in the validator %p', (check, good, bad) => {
  expect(good.filter(value => !check(value))).toEqual([]);
  expect(bad.filter(value => check(value))).toEqual([]);
});
