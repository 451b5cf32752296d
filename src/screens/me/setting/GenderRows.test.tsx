import { fireEvent, render, screen } from '@testing-library/react-native';
import type { GenderChange, MemberBasicInfo } from '../service';
import { GenderRows } from './GenderRows';

const requests: GenderChange[] = [];
const choose = (from: RegExp, option: string) => {
  fireEvent.press(screen.getByRole('combobox', { name: from }));
  fireEvent.press(screen.getByRole('option', { name: option }));
};
function show(member: Partial<MemberBasicInfo>) {
  requests.length = 0;
  const basicInfo = { memberId: 'm1', userName: '', ...member };
  render(<GenderRows member={basicInfo} onChange={change => requests.push(change)} />);
}

test('lets a non-binary member keep their type of league', () => {
  show({ gender: 'MALE' });
  choose(/Participate As Man/, 'Non-Binary');
  expect(requests).toEqual([]);
  choose(/type of league/, "Men's Leagues");
  expect(requests).toEqual([{ gender: 'Male', nonBinary: true }]);
});

test('sends nothing when the gender is unchanged', () => {
  show({ gender: 'Female' });
  choose(/Participate As Woman/, 'Non-Binary');
  choose(/Participate As Non-Binary/, 'Woman');
  expect(requests).toEqual([]);
  show({ gender: 'Female', nonBinary: true });
  choose(/type of league.* Women's Leagues$/, "Women's Leagues");
  expect(requests).toEqual([]);
  choose(/Participate As Non-Binary/, 'Woman');
  expect(requests).toEqual([{ gender: 'Female', nonBinary: false }]);
});

test('shows no gender until the member has chosen one', () => {
  show({ gender: '' });
  choose(/Participate As Please select/i, 'Woman');
  expect(requests).toEqual([{ gender: 'Female', nonBinary: false }]);
});
