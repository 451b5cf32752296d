import { passwordProblem } from './passwordProblem';

test.each([
  ['', 'abcdefg1', 'abcdefg1', 'Password should not be null'],
  ['same1234', 'same1234', 'other123', 'Please input different new password from old one'],
  ['old', 'abcdef1', 'abcdef1', 'Password must be at least 8 characters with at least 1 letter AND 1 number'],
  ['old', 'abcdefg1', 'abcdefg2', 'Confirm password not same with new password'],
  ['old', 'abcdefg1', 'abcdefg1', undefined],
])('validates the old password "%s", the new one "%s" and its repetition "%s"', (old, next, again, problem) =>
  expect(passwordProblem(old, next, again)).toBe(problem),
);
