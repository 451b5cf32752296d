/*
 * Plays one whole visit to the page: typing with the filters open, choosing two members, dropping
 * one and finishing. Server answers are given by hand through the recorded calls.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { calls, openPage, press } from '@/testing/page';
import { CreateConversation } from './CreateConversation';

test('searches for the typed name even while the filters are open, and opens a chat with the chosen members', async () => {
  // Lets the wait after typing pass at once.
  jest.useFakeTimers();
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await openPage(<CreateConversation onRequestClose={() => {}} />);
  await press('Filter');
  await act(async () => {
    fireEvent.changeText(screen.getByPlaceholderText('Search'), 'casey');
    jest.advanceTimersByTime(1000);
  });
  // Typing once must lead to exactly one search.
  const searches = calls.filter(({ path }) => path.endsWith('quicksearch'));
  expect(searches.map(({ input }) => input.text)).toEqual(['casey']);
  const image = '/casey.png';
  await searches[0]!.succeed([
    { key: 'm2', value: 'Casey Noor', image },
    { key: 'm3', value: 'Casey Lee' },
  ]);
  // Leaves the filter panel, which takes the place of the results.
  await press('Cancel');
  // Lee is pressed first although listed second, which shows that the strip keeps the order of
  // choosing.
  for (const name of ['Casey Lee', 'Casey Noor']) await act(async () => fireEvent.press(screen.getByText(name)));
  expect(screen.root).toHaveTextContent(/DoneCasey LeeCasey NoorSearch Result/);
  await press('Delete Casey Lee');
  await press('Done');
  // The chat expects `id` and `name` instead of the search's `key` and `value`.
  expect(navigate.mock.calls).toEqual([
    ['APP_CONVERSATION_CHAT', { members: [{ id: 'm2', name: 'Casey Noor', image }] }],
  ]);
});
