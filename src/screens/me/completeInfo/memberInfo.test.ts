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
  ['complete details', {}, []],
  ['a person too young, whom the server judges', { birthdate: '2009-01-01' }, []],
  [
    'a person too young who has more to mend',
    { birthdate: '2009-01-01', gender: '' },
    ['"I Participate As" Please Choose An Answer', "You're too young - go drink your milk!"],
  ],
  [
    'a birthday later in the year of the least age',
    { birthdate: '2008-12-31', gender: '' },
    ['"I Participate As" Please Choose An Answer'],
  ],
  ['a birthday in this year', { birthdate: '2026-01-01' }, ["You're too young - go drink your milk!"]],
  ['the first year of the list', { birthdate: '1900-01-01' }, ['Please Choose a Valid Birthday']],
  ['a gender other than those to choose from', { gender: 'Other' }, ['"I Participate As" Please Choose An Answer']],
  ['no gender', { gender: '', removeNonBinaryOption: true }, ['"Sex" Please Choose An Answer']],
  [
    'no kind of league',
    { gender: '', nonBinary: true },
    ['"Which type of league or class you will play in" Please Choose An Answer'],
  ],
  ['a gender that the school does not ask for', { gender: '', hideGender: true }, []],
  ['no birthday', { birthdate: '' }, ['Please Choose a Valid Birthday']],
  [
    'open choices',
    {
      enableAffiliation: true,
      affiliationList: [{ key: 's', value: 'Staff' }],
      textQuestions: [{ id: 'a', question: 'Why?', answer: ' ' }],
      dropdownQuestions: [{ id: 'b', question: 'Size?', options: ['S'], selectedValue: 'Please Select' }],
    },
    ['Please Select a Valid Affiliation', '"Why?" Please Input An Answer', '"Size?" Please Choose An Answer'],
  ],
  [
    'choices that the school offers no more',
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

test('what stands for an open answer or for no birthday is none to start with', () => {
  const dropdownQuestions = [{ id: 'b', question: 'Size?', options: null, selectedValue: 'Please Select' }];
  expect(memberInfoOf({ ...VM, birthdate: '1/1/1900', dropdownQuestions })).toMatchObject({
    dob: '',
    answers: { a: 'Fun', b: '' },
  });
});

test('the request holds the details and the answers in the order of the questions', () => {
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
])('the gender %j shows as %j, and goes out as %j', (gender, shown, sent) => {
  const info = memberInfoOf({ ...VM, gender });
  expect([genderOf(info), requestOf(VM, info).gender]).toEqual([shown, sent]);
});
