import { choicesFor, firstChoices, missingChoice, requestOf } from './choices';

const status = { displayName: 'Junior', yearsUntilGrad: 0 };
const yearOnly = { statusList: [status] };
const filled = { ...firstChoices(yearOnly), gender: 0, status, gradYear: 'None', birthYear: 2001 };

test.each([
  ['no gender is chosen', { gender: null }, 'I Participate As'],
  ['the user is non-binary, but has chosen no type of league', { gender: 2 }, 'I Participate As'],
  ['no status is chosen', { status: null }, 'Status'],
  ['no birthday is chosen', { birthYear: null }, 'Birthday'],
  ['everything is chosen', {}, undefined],
])('checks the required choices when %s', (_name, change, label) =>
  expect(missingChoice(yearOnly, { ...filled, ...change })).toBe(label),
);

test("converts the choices to the server's format", () => {
  expect(requestOf(yearOnly, { ...filled, gender: 2, realGender: 1 })).toMatchObject({
    dob: '2001-01-01',
    gender: 'female',
    nonBinary: true,
    yearInSchool: 'Junior',
  });
  const withDate = { ...yearOnly, showMonthday: true };
  expect(missingChoice(withDate, filled)).toBe('Birthday');
  expect(requestOf(withDate, { ...filled, birthDate: new Date(2001, 4, 9) }).dob).toBe('2001-05-09');
});

test("drops the answers to a school's questions when another school is chosen", () => {
  const questions = [{ id: 'q', title: 'Size', type: 1, values: ['S', 'M'] }];
  const first = { ...filled, answers: [{ id: 'old', answer: 'secret' }] };
  expect(choicesFor({ statusList: [], customizedQuestions: questions }, first)).toMatchObject({
    gender: 0,
    status,
    answers: [{ id: 'q', answer: 'S' }],
  });
});
