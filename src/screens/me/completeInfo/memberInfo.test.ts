import type { CompleteInfoVm } from './actions';
import { genderOf, memberInfoOf, problemsOf, requestOf } from './memberInfo';

const VM: CompleteInfoVm = {
  userName: 'Ada Hill',
  email: 'ada@demo.test',
  firstName: 'Ada',
  lastName: 'Hill',
  gender: 'Male',
  birthdate: '2001-05-20',
  minAge: 18,
  textQuestions: [{ id: 'a', question: 'Why?', answer: 'Fun' }],
  dropdownQuestions: [{ id: 'b', question: 'Size?', options: ['S'], selectedValue: 'S' }],
};
const today = new Date(2026, 0, 10);

test.each<[string, Partial<CompleteInfoVm>, string[]]>([
  ['accepts complete details', {}, []],
  ['accepts a person who is too young, because the server decides', { birthdate: '2009-01-01' }, []],
  [
    'reports that a person is too young when there are other problems',
    { birthdate: '2009-01-01', gender: '' },
    ['"I Participate As" Please Choose An Answer', "You're too young - go drink your milk!"],
  ],
  [
    'compares only the year of birth with the minimum age',
    { birthdate: '2008-12-31', gender: '' },
    ['"I Participate As" Please Choose An Answer'],
  ],
  ['rejects a birthday in the current year', { birthdate: '2026-01-01' }, ["You're too young - go drink your milk!"]],
  ['rejects a birthday in the first year of the list', { birthdate: '1900-01-01' }, ['Please Choose a Valid Birthday']],
  ['rejects an unknown gender', { gender: 'Other' }, ['"I Participate As" Please Choose An Answer']],
  ['requires a gender', { gender: '', removeNonBinaryOption: true }, ['"Sex" Please Choose An Answer']],
  [
    'requires a type of league from non-binary members',
    { gender: '', nonBinary: true },
    ['"Which type of league or class you will play in" Please Choose An Answer'],
  ],
  ['requires no gender when the school hides that question', { gender: '', hideGender: true }, []],
  ['requires a birthday', { birthdate: '' }, ['Please Choose a Valid Birthday']],
  [
    'requires an affiliation and all answers',
    {
      enableAffiliation: true,
      affiliationList: [{ key: 's', value: 'Staff' }],
      textQuestions: [{ id: 'a', question: 'Why?', answer: ' ' }],
      dropdownQuestions: [{ id: 'b', question: 'Size?', options: ['S'], selectedValue: 'Please Select' }],
    },
    ['Please Select a Valid Affiliation', '"Why?" Please Input An Answer', '"Size?" Please Choose An Answer'],
  ],
  ['requires no affiliation if the school offers none', { enableAffiliation: true, affiliationList: null }, []],
  [
    'rejects choices that the school no longer offers',
    {
      enableAffiliation: true,
      affiliationId: 'a',
      affiliationList: [{ key: 's', value: 'Staff' }],
      dropdownQuestions: [
        { id: 'b', question: 'Size?', options: ['Please Select', 'S'], selectedValue: 'XL' },
        { id: 'c', question: 'Shoes?', options: ['Please Select'], selectedValue: '42' },
      ],
    },
    ['Please Select a Valid Affiliation', '"Size?" Please Choose An Answer'],
  ],
])('%s', (_case, own, problems) => {
  const vm = { ...VM, ...own };
  expect(problemsOf(vm, memberInfoOf(vm), today)).toEqual(problems);
});

test('starts without an answer or a birthday when the server sends a placeholder', () => {
  const dropdownQuestions = [{ id: 'b', question: 'Size?', options: null, selectedValue: 'Please Select' }];
  expect(memberInfoOf({ ...VM, birthdate: '1/1/1900', dropdownQuestions })).toMatchObject({
    dob: '',
    answers: { a: 'Fun', b: '' },
  });
});

test('sends the details, and the answers in the order of the questions', () => {
  expect(requestOf(VM, memberInfoOf(VM), 'm1')).toMatchObject({
    memberId: 'm1',
    dob: '2001-05-20',
    birthYear: 2001,
    birthDate: 20,
    answers: [
      { id: 'a', answer: 'Fun' },
      { id: 'b', answer: 'S' },
    ],
  });
  const { textQuestions, dropdownQuestions, ...plain } = VM;
  expect(requestOf(plain, memberInfoOf(plain))).not.toHaveProperty('answers');
});

test.each([
  ['Male', 'male', 'male'],
  ['male', 'male', 'male'],
  ['Female', 'female', 'female'],
  ['', null, 'female'],
  [undefined, null, 'female'],
])('shows the stored gender %j as %j, and sends %j', (gender, shown, sent) => {
  const info = memberInfoOf({ ...VM, gender });
  expect([genderOf(info), requestOf(VM, info).gender]).toEqual([shown, sent]);
});
