import { sequential } from './sequential';

test('sends changes of the same record in order, and returns the reply to each caller', () => {
  const sent: [things: string, end: (answer: string) => void][] = [];
  const set = sequential(
    (things: string, onSuccess: (answer: string) => void, _onFailure: unknown) => void sent.push([things, onSuccess]),
    things => [...things],
  );
  const replies: string[] = [];
  for (const things of ['a', 'b', 'ac', 'b', 'ab']) {
    set(
      things,
      answer => replies.push(`${things}: ${answer}`),
      () => {},
    );
  }
  const answerNext = () => {
    const [things, end] = sent.shift()!;
    end(`as ${things}`);
  };
  expect(sent.map(([things]) => things)).toEqual(['a', 'b']);
  answerNext();
  expect(sent.map(([things]) => things)).toEqual(['b', 'ac']);
  for (let left = 3; left > 0; left--) answerNext();
  expect(replies).toEqual(['a: as a', 'b: as b', 'ac: as ac', 'b: as ab', 'ab: as ab']);
});
