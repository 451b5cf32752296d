import { act, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { Logger } from '@/core/Logger';
import { askHost, mountHost } from '@/core/prompts';
import { Text } from '@/ui/kit';
import { Boundary } from './Boundary';

function Prompt() {
  const [text, setText] = useState('');
  useEffect(() => mountHost('toast', { show: ({ text }) => setText(text!), hide: () => {} }), []);
  return <Text>{text.trim()}</Text>;
}
const Broken = () => {
  throw new Error('no ad');
};

test('a prompt that fails shows the next thing again; what always fails is left out, and the rest stays', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const report = jest.spyOn(Logger, 'throw').mockImplementation(() => {});
  render(
    <>
      <Text>page</Text>
      <Boundary>
        <Broken />
      </Boundary>
      <Boundary>
        <Prompt />
      </Boundary>
    </>,
  );
  expect(report).toHaveBeenCalledTimes(2);
  const say = (text: unknown) => act(() => askHost('toast', host => host.show({ text: text as string })));
  say({});
  say('Saved');
  expect(screen.getByText('page')).toBeTruthy();
  expect(screen.getByText('Saved')).toBeTruthy();
  expect(report).toHaveBeenCalledTimes(3);
});
