import { detailProblems, formatPhone, phoneOnFile, questionProblems, waiverProblems } from './problems';
import { inputsOf, type SignUpVm } from './records';

const TABLE = 'screens.team.joinTeam';
const VM: SignUpVm = {
  sid: { show: true, label: 'Student ID' },
  additionalInfo: { show: false },
  gameReminder: { allowGameReminder: true, memberRemindDays: 0 },
  phone: { show: true, value: '201-555-5555', carrierId: 1, allowSmsMessage: true },
};

test.each([
  [
    'a letter among the digits',
    { charType: 1, minNumChar: 6, maxNumChar: 8 },
    '12a456',
    'Student ID must be between 6  to 8 numbers',
  ],
  ['enough digits', { charType: 1, minNumChar: 6, maxNumChar: 8 }, '123456', false],
  ['digits instead of letters', { charType: 2, minNumChar: 5, maxNumChar: 5 }, '12345', 'Student ID must be 5 letters'],
  [
    'too many characters',
    { charType: 0, minNumChar: 0, maxNumChar: 10 },
    'twelve signs',
    'Student ID must be between 0  to 10 characters',
  ],
  [
    'a letter in a number of any length',
    { charType: 1, minNumChar: null, maxNumChar: null },
    '12a',
    'Student ID must be numbers',
  ],
  ['only spaces', {}, '   ', 'Please Enter Student ID'],
  ['an empty field without a label', { label: undefined }, '', 'Please Enter '],
])('validates the student ID: %s', (_case, rule, sid, problem) => {
  const vm = { ...VM, sid: { ...VM.sid, ...rule } };
  expect(detailProblems(vm, { ...inputsOf(vm), sid }, TABLE).sid).toBe(problem);
});

test.each([
  ['2015555555', false],
  ['201-5555-555', 'Please enter valid phone number!'],
  ['', 'Please fill phone number!'],
])('validates the phone number %j', (phone, problem) =>
  expect(detailProblems(VM, { ...inputsOf(VM), phone }, TABLE).phone).toBe(problem),
);

test('adds hyphens to a phone number while the user types, but not while they delete', () => {
  for (const typed of ['2015555555', '201-555-5555', '(201) 555-5555']) {
    expect([...typed].reduce((text, key) => formatPhone(text + key, text), '')).toBe('201-555-5555');
  }
  expect(formatPhone('201', '201-')).toBe('201');
  expect(formatPhone('(201) 555-1234', '')).toBe('201-555-1234');
  expect(formatPhone('+1 201 555 1234', '')).toBe('201-555-1234');
});

test('lists everything that is missing on the page with the waiver', () => {
  const vm = { ...VM, waiver: { show: true }, showDigitalSignature: true, waiverQuestions: ['Why?', 'Who?'] };
  const inputs = { ...inputsOf(vm), waiverAnswers: ['Fun'] };
  expect(waiverProblems(vm, inputs, TABLE)).toEqual([
    'You must agree to the terms and conditions',
    'Please leave a digital signature before you sign it.',
    '"Who?" question is not answered !',
  ]);
  const answered = { ...inputs, acceptTerms: true, waiverAnswers: ['Fun', 'Me'] };
  expect(waiverProblems(vm, answered, TABLE)).toEqual(['Please leave a digital signature before you sign it.']);
  expect(waiverProblems(vm, { ...answered, signature: 'abc' }, TABLE)).toEqual([]);
});

test.each([
  [true, ['"Size?" question is not answered !']],
  [false, []],
])("requires answers to the league's own questions only if they are enabled (%s)", (isEnabled, problems) => {
  const registrationQuestions = [{ id: 'q', type: 0, questionsTitle: 'Size?' }];
  const vm = { ...VM, enableCustomRegistrationQuestions: isEnabled, registrationQuestions };
  expect(questionProblems(vm, inputsOf(vm), TABLE)).toEqual(problems);
});

test.each([
  ['(201) 555-1234', '201-555-1234'],
  ['+1 201.555.1234', '201-555-1234'],
  ['2015551234', '2015551234'],
  ['138 0013 8000', '138 0013 8000'],
  ['+65 8123 4567', '+65 8123 4567'],
  ['+1 201 555 123', '+1 201 555 123'],
])('fills in the stored phone number "%s" as "%s"', (phone, taken) => {
  expect(phoneOnFile(phone)).toBe(taken);
});
