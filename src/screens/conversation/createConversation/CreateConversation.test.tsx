import { act, fireEvent, screen } from '@testing-library/react-native';
import { calls, openPage, press } from '@/testing/page';
import { CreateConversation } from './CreateConversation';

test('searches for the typed name even while the filters are open', async () => {
  jest.useFakeTimers();
  await openPage(<CreateConversation onRequestClose={() => {}} />);
  await press('Filter');
  await act(async () => {
    fireEvent.changeText(screen.getByPlaceholderText('Search'), 'casey');
    jest.advanceTimersByTime(1000);
  });
  const searches = calls.filter(({ path }) => path.endsWith('quicksearch'));
  expect(searches.map(({ input }) => input.text)).toEqual(['casey']);
  await searches[0]!.succeed([{ key: 'm2', value: 'Casey Noor' }]);
  await press('Cancel');
  screen.getByText('Casey Noor');
});
