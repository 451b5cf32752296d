import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { mountHost } from '@/core/prompts';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { TeamFormsScreen } from './TeamFormsScreen';

jest.mock('@/ui/components/inputs/SwipeRow', () => ({
  SwipeRow: ({ actions, children }: any) => (
    <>
      {children}
      {actions}
    </>
  ),
}));

const store = StoreManager.getStore();
const form = { formId: 'f1', formStatus: 1, statusDescription: 'Sent' };
const memberForms = [
  { ...form, id: 'r1', formTitle: 'Travel' },
  { ...form, id: 'r2', formId: 'f2', formTitle: 'Contact', isLocked: true },
  { ...form, id: null, formId: 'f3', formStatus: 0, formTitle: 'Photos' },
];

test('a form opens on its response, and a locked one on a new response, after a question', async () => {
  const calls: any[] = [];
  const keep = (path: string, input: any, onSuccess: any) => void calls.push({ path, input, onSuccess });
  jest.spyOn(ApiService, 'post').mockImplementation(keep as any);
  jest.spyOn(ApiService, 'get').mockImplementation(keep as any);
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const ask = jest.fn(({ buttons }: any) => buttons.at(-1).onPress());
  mountHost('alert', { show: ask });
  const refusals: unknown[] = [];
  mountHost('toast', { show: ({ text }) => void refusals.push(text), hide: () => {} });
  await act(async () => store.dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data: { userId: 'm1' } }));
  render(
    <Provider store={store}>
      <TeamFormsScreen route={{ params: { navParams: { teamId: 't1' } } }} />
    </Provider>,
  );
  await act(async () => calls[0].onSuccess({ teamFormsVm: { memberForms } }));

  const fill = async (title: string) => {
    await act(async () => fireEvent.press(screen.getByText(title)));
    return calls.at(-1).input;
  };
  expect(await fill('Travel')).toEqual({ formId: 'f1', filledFormId: 'r1', sourceFormId: -1 });
  expect(ask).not.toHaveBeenCalled();
  expect(await fill('Contact')).toEqual({ formId: 'f2', filledFormId: -1, sourceFormId: -1 });
  expect(ask).toHaveBeenCalledTimes(1);
  expect(await fill('Photos')).toEqual({ formId: 'f3', filledFormId: -1, sourceFormId: -1 });

  ask.mockClear();
  const sent = calls.length;
  await act(async () => fireEvent.press(screen.getAllByText('Delete')[1]!));
  expect(refusals).toEqual([expect.stringContaining('not allowed to delete a locked form')]);
  expect(ask).not.toHaveBeenCalled();
  expect(calls).toHaveLength(sent);

  await act(async () => calls.at(-1).onSuccess({ url: 'https://site.test/form?id=3' }));
  expect(openURL).toHaveBeenCalledWith('https://site.test/form?id=3&teamId=t1');
});
