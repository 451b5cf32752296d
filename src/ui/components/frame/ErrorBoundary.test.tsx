import { act, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { Logger } from '@/core/Logger';
import { callHost, mountHost } from '@/core/prompts';
import { Text } from '@/ui/kit';
import { ErrorBoundary } from './ErrorBoundary';

function Prompt() {
  const [text, setText] = useState('');
  useEffect(() => mountHost('toast', { show: ({ text }) => setText(text!), hide: () => {} }), []);
  return <Text>{text.trim()}</Text>;
}
const Broken = () => {
  throw new Error('no ad');
};

test('shows the next prompt after one has failed, and hides only the part that always fails', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const report = jest.spyOn(Logger, 'throw').mockImplementation(() => {});
  render(
    <>
      <Text>page</Text>
      <ErrorBoundary>
        <Broken />
      </ErrorBoundary>
      <ErrorBoundary>
        <Prompt />
      </ErrorBoundary>
    </>,
  );
  expect(report).toHaveBeenCalledTimes(2);
  const showToast = (text: unknown) => act(() => callHost('toast', host => host.show({ text: text as string })));
  showToast({});
  showToast('Saved');
  expect(screen.getByText('page')).toBeTruthy();
  expect(screen.getByText('Saved')).toBeTruthy();
  expect(report).toHaveBeenCalledTimes(3);
});
