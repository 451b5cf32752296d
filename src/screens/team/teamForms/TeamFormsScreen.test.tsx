import { act, fireEvent, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { Provider } from 'react-redux';
import { CALL_UP_APP_TYPE } from '@/core/AppConstants';
import { StoreManager } from '@/core/store/StoreManager';
import { answerAlert, calls, lastCall, openPage, press } from '@/testing/page';
import { TeamFormsScreen } from './TeamFormsScreen';

jest.mock('@/ui/components/inputs/SwipeRow', () => ({
  SwipeRow: ({ actions, children }: any) => (
    <>
      {children}
      {actions}
    </>
  ),
}));

const form = { formId: 'f1', formStatus: 1, statusDescription: 'Sent' };
const memberForms = [
  { ...form, id: 'r1', formTitle: 'Travel', lastUpdatedOn: 'May 6' },
  { ...form, id: 'r2', formId: 'f2', formTitle: 'Contact', isLocked: true },
  { ...form, id: null, formId: 'f3', formStatus: 0, formTitle: 'Photos', isRequired: true },
  { ...form, id: null, formId: 'f4', formStatus: 0, formTitle: 'Bus', submittedTo: 'Coach' },
];

test('opens a form with its response, or a copy of it, but asks before starting a new response when the old one is locked', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  await openPage(TeamFormsScreen, { teamId: 't1' });
  await lastCall('teamforms').succeed({ teamFormsVm: { memberForms } });
  expect(screen.root).toHaveTextContent(/TravelLast updated on May 6Sent.*PhotosRequiredBus\(Coach\)Optional$/);

  const fill = async (title: string) => {
    await act(async () => fireEvent.press(screen.getByText(title)));
    return calls.at(-1)!.input;
  };
  await act(async () => fireEvent.press(screen.getAllByText('Copy')[0]!));
  expect(calls.at(-1)!.input).toEqual({ formId: 'f1', filledFormId: -1, sourceFormId: 'r1' });
  expect(await fill('Travel')).toEqual({ formId: 'f1', filledFormId: 'r1', sourceFormId: -1 });
  const sent = calls.length;
  await fill('Contact');
  expect(calls).toHaveLength(sent);
  await answerAlert('Yes');
  expect(calls.at(-1)!.input).toEqual({ formId: 'f2', filledFormId: -1, sourceFormId: -1 });
  expect(await fill('Photos')).toEqual({ formId: 'f3', filledFormId: -1, sourceFormId: -1 });

  await calls.at(-1)!.succeed({ url: 'https://site.test/form?id=3' });
  expect(openURL).toHaveBeenCalledWith('https://site.test/form?id=3&teamId=t1');
  openURL.mockRejectedValueOnce(new Error());
  await fill('Photos');
  await calls.at(-1)!.succeed({ url: 'https://site.test/other?id=4' });
  await answerAlert('Open In Browser');
  expect(openURL.mock.calls.slice(1)).toEqual(Array(2).fill(['https://site.test/other?id=4&teamId=t1']));

  // A locked response can't be deleted.
  expect(screen.getAllByText('Delete')).toHaveLength(1);
  await press('Delete');
  await answerAlert('Yes');
  const before = lastCall('teamforms');
  expect(lastCall('deletememberformresponce').input).toEqual({ filledFormId: 'r1' });
  await lastCall('deletememberformresponce').succeed();
  expect(lastCall('teamforms')).not.toBe(before);
  await lastCall('teamforms').succeed({ teamFormsVm: { memberForms: [{ ...memberForms[2], formTitle: 'Travel' }] } });
  expect(await fill('Travel')).toMatchObject({ filledFormId: -1 });
});

test('removes the shown forms when a link opens those of another team', async () => {
  const page = (params = {}) => <TeamFormsScreen route={{ params: { navParams: { teamId: 't1' }, params } }} />;
  const link = (teamId: string) => {
    const callUpParam = { fromVoruDeVuz: true, callUpType: CALL_UP_APP_TYPE.FILL_FORM, teamId };
    const shown = page({ refreshParams: { callUpParam } });
    return act(async () => screen.rerender(<Provider store={StoreManager.getStore()}>{shown}</Provider>));
  };
  await openPage(page());
  await lastCall('teamforms').succeed({ teamFormsVm: { memberForms } });
  await link('t1');
  expect(screen.getByText('Travel')).toBeTruthy();
  await link('t2');
  expect(lastCall('teamforms').input.entityId).toBe('t2');
  expect(screen.queryByText('Travel')).toBeNull();
});
