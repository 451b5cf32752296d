import { fireEvent, render, screen } from '@testing-library/react-native';
import { CandidateRow } from './CandidateRow';
import { MemberSearch } from './MemberSearch';
import { WaiverChoice } from './WaiverChoice';

const school = { texts: 'screens.team.addPlayer', sidAlias: 'Card' } as const;
const nothing = () => {};
const press = (name: string | RegExp) => fireEvent.press(screen.getByText(name));
const signed = { signed: true, signedDate: '2026-03-05T09:30:00', content: 'Terms' };

test('searches for members by their name and gender, or by their e-mail address', () => {
  const search = jest.fn();
  const results = { found: null, renderMember: () => <></>, renderNobody: () => <></> };
  render(<MemberSearch {...school} {...results} onSearch={search} onLeave={nothing} />);
  const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text);
  press('By Name');
  type('First Name', 'Ada');
  type('Last Name', 'Hill');
  fireEvent.press(screen.getByRole('combobox', { name: /^Gender/ }));
  fireEvent.press(screen.getByRole('option', { name: 'Woman' }));
  expect(['First Name', 'Last Name'].map(field => screen.getByLabelText(field).props.value)).toEqual(['Ada', 'Hill']);
  press('Start Search');
  const byName = { searchBy: 0, firstName: 'Ada', lastName: 'Hill', gender: 1, email: '', sid: '' };
  expect(search).toHaveBeenLastCalledWith(byName, 1);
  press('By Email');
  type('Email', 'ada@a.test');
  press('Start Search');
  expect(search).toHaveBeenLastCalledWith({ ...byName, searchBy: 2, email: 'ada@a.test' }, 1);
});

test.each([
  ['no waiver', null, /^Ben RayLast Waiver Signed: NoneAdd$/, []],
  ['no waiver yet', { ...signed, signed: false }, /^Ben RayLast Waiver Signed: NoneAdd$/, []],
  ['the newest waiver', signed, /^Ben RayLast Waiver Signed: 03\/05\/2026 09:30:00 AMAdd$/, [['Terms']]],
  ['an older waiver', { ...signed, show: true }, /09:30:00 AM \(not most recent\)Add$/, [['Terms']]],
])('shows that a member has signed %s', (_what, waiver, content, opened) => {
  const showWaiver = jest.fn();
  const member = { memberId: 'm2', firstName: 'Ben', lastName: 'Ray', waiver };
  render(<CandidateRow {...school} member={member} onAdd={nothing} onUpdateSid={nothing} onShowWaiver={showWaiver} />);
  expect(screen.root).toHaveTextContent(content);
  press(/^Last Waiver/);
  expect(showWaiver.mock.calls).toEqual(opened);
});

test('tells the server whether a new participant must still sign the waiver', () => {
  const change = jest.fn();
  render(<WaiverChoice texts={school.texts} value={0} onChange={change} />);
  for (const option of ['Waiver is acceptable', 'Require Waiver', 'Manually Signed']) {
    fireEvent.press(screen.getByRole('combobox'));
    fireEvent.press(screen.getByRole('option', { name: option }));
  }
  expect(change.mock.calls).toEqual([[0], [1], [2]]);
});
