import { mountHost } from '../prompts';
import { displayError, displayMessage } from './errors';

test('shows a refusal as plain text, and a default text when its message is empty', () => {
  const toast = { show: jest.fn(), hide: () => {} };
  const unmount = mountHost('toast', toast);
  const refusal = { code: 7, message: '<i>Write</i> &lt;b&gt;' };
  displayMessage(refusal);
  displayError(refusal);
  displayError({ code: 7, message: '' });
  unmount();
  expect(toast.show.mock.calls.map(([{ text }]) => text)).toEqual([
    'Write <b>',
    'Write <b> (code: 7)',
    'Sorry, that did not work. Please try again later. (code: 7)',
  ]);
});
