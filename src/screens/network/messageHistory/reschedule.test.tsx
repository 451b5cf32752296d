import { screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { lastCall, openPage, press } from '@/testing/page';
import { MessageHistoryScreen } from './MessageHistoryScreen';

jest.mock('@/ui/components/inputs/SwipeRow', () => ({
  SwipeRow: ({ actions }: { actions: (close: () => void) => ReactNode }) => actions(() => {}),
}));

test('keeps the dialog open until the new send time is saved', async () => {
  jest.useFakeTimers();
  await openPage(MessageHistoryScreen, { networkId: 'n1' });
  await press('Scheduled', 'tab');
  const task = { id: 't1', subject: 'Pool closed', status: 0, progress: 0, scheduleDate: '2099-05-04T10:00:00' };
  await lastCall('messagehistory').succeed({ networkId: 'n1', viewModel: { messageTaskList: [task] } });
  await press('Reschedule');
  await press('Update');
  // The dialog can't be closed while the request is pending.
  await press('Cancel');
  await lastCall('reschdule').fail(1);
  await press('Update');
  await lastCall('reschdule').succeed(null);
  expect(screen.queryByText('Edit Schedule')).toBeNull();
});
