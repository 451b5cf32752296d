import { mountHost } from '../prompts';
import { displayError, displayMessage } from './errors';

test('a refusal loses its markup once, and says something where it has no words', () => {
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
