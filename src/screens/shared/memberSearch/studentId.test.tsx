import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { PersonalFields } from '../signUp/details';
import { inputsOf, type SignUpVm } from '../signUp/records';
import { NewMemberForm } from './NewMemberForm';
import { NO_CRITERIA } from './records';
import { SearchPanel } from './SearchPanel';
import { UpdateSidDialog } from './UpdateSidDialog';

jest.mock('@/ui/components/html/AutoHeightWebView', () => ({ AutoHeightWebView: () => null }));

const texts = 'screens.team.addPlayer';
const school = { texts, sidAlias: 'Card' } as const;
const nothing = () => {};
const signUp: SignUpVm = {
  sid: { show: true, label: 'Card' },
  additionalInfo: { show: false },
  gameReminder: { allowGameReminder: false, memberRemindDays: 0 },
  phone: { show: false, carrierId: 0, allowSmsMessage: false },
};

function SignUp() {
  const [inputs, setInputs] = useState(inputsOf(signUp));
  const form = { vm: signUp, inputs, isChecked: false, table: 'screens.team.joinTeam' } as const;
  return <PersonalFields {...form} onChange={fields => setInputs({ ...inputs, ...fields })} />;
}
function Search() {
  const [criteria, setCriteria] = useState(NO_CRITERIA);
  const change = (fields: object) => setCriteria({ ...criteria, ...fields });
  return <SearchPanel {...school} criteria={criteria} onChange={change} onSearch={nothing} />;
}
const NewMember = () => (
  <NewMemberForm texts={texts} vm={school} criteria={NO_CRITERIA} onCreate={nothing} onCancel={nothing} />
);
const Correction = () => {
  const member = { memberId: 'm1', firstName: 'Ben', lastName: 'Ray' };
  return <UpdateSidDialog {...school} member={member} renderButtons={() => null} onClose={nothing} />;
};

test.each([
  ['sign-up forms', SignUp],
  ['the member search', Search],
  ['the form for new members', NewMember],
  ['the dialog that corrects it', Correction],
])('takes a student ID with the digits of an Arabic keyboard in %s', (_place, Form) => {
  render(<Form />);
  fireEvent.changeText(screen.getByPlaceholderText(/Card/), '٧٠٠٠١');
  screen.getByDisplayValue('70001');
});
