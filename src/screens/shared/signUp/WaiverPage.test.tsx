import { render, screen } from '@testing-library/react-native';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { inputsOf, type SignUpVm } from './records';
import { WaiverPage } from './WaiverPage';

jest.mock('@/ui/components/html/AutoHeightWebView', () => ({ AutoHeightWebView: () => null }));

const VM: SignUpVm = {
  waiver: { show: true, statement: 'Summary', content: 'Terms' },
  instructions: 'Bring shoes',
  sid: { show: false },
  additionalInfo: { show: false },
  gameReminder: { allowGameReminder: false, memberRemindDays: 0 },
  phone: { show: false, carrierId: 0, allowSmsMessage: false },
};

test.each([
  ['the waiver, then the instructions', {}, [/Summary.*Terms/, /^Bring shoes$/]],
  ['no instructions if a team has no waiver', { waiver: { show: false, content: 'Terms' } }, []],
  [
    "a session's instructions without a waiver",
    { waiver: { show: false }, hideInstructions: false },
    [/^Bring shoes$/],
  ],
])('shows %s', (_what, own, texts) => {
  const vm = { ...VM, ...own };
  render(
    <WaiverPage vm={vm} inputs={inputsOf(vm)} onChange={() => {}} isChecked={false} table="screens.team.joinTeam" />,
  );
  const shown = screen.UNSAFE_queryAllByType(AutoHeightWebView).map(({ props }) => props.source.html);
  expect(shown).toEqual(texts.map(text => expect.stringMatching(text)));
});
