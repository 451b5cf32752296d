import { fireEvent, render, screen } from '@testing-library/react-native';
import { Platform, StyleSheet, View } from 'react-native';
import { Button, type ButtonProps } from './Button';
import type * as Windows from './Modal';
import { Pressable } from './Pressable';

const { Modal } = jest.requireActual<typeof Windows>('./Modal');
const HEIGHT = 50;
/** Where the finger taps a button, measured from the button's top. */
const [HIGH, MIDDLE, LOW] = [5, 25, 45];
const onPress = jest.fn();

/** The text and the position of each button, by its key. */
type Buttons = Record<string, { text: string; top: number; kind?: string; role?: ButtonProps['role'] }>;
const pause = { text: 'Pause', top: 0 };
const below = { text: 'Pause', top: HEIGHT };
let shown: Buttons = {};
let view: ReturnType<typeof render> | undefined;
let now = 0;

const draw = (buttons: Buttons) =>
  Object.entries(buttons).map(([key, { text, top, ...props }]) => (
    <Button key={key} testID={key} {...props} onPress={() => onPress(text)}>
      {text}
    </Button>
  ));

function show(buttons: Buttons, inModal: Buttons = {}) {
  shown = { ...buttons, ...inModal };
  const page = (
    <View>
      {draw(buttons)}
      <Modal visible={Object.keys(inModal).length > 0}>{draw(inModal)}</Modal>
    </View>
  );
  if (view) view.rerender(page);
  else view = render(page);
}

/** Taps a button, `later` milliseconds after the last tap. As on a phone, the button's element has a text and a box. */
function tap(key: string, later: number, fromTop = MIDDLE) {
  now += later;
  const element = screen.getByTestId(key).parent!.instance;
  element.textContent = shown[key]!.text;
  element.getBoundingClientRect = () => {
    const top = shown[key]?.top;
    if (top === undefined) return { left: 0, top: 0, right: 0, bottom: 0, width: 0 };
    return { left: 0, top, right: 100, bottom: top + HEIGHT, width: 100 };
  };
  const nativeEvent = { pageX: 50, pageY: shown[key]!.top + fromTop, timestamp: now };
  fireEvent.press(screen.getByTestId(key), { nativeEvent, currentTarget: element });
}

beforeAll(() => jest.useFakeTimers());
beforeEach(() => {
  // A dialog opens only after the previous one has closed.
  jest.runAllTimers();
  view = undefined;
  onPress.mockClear();
});
const pressed = () => onPress.mock.calls.flat();

test('accepts quick taps on the same button, on the one beside it, and on the back buttons of several pages', () => {
  const points = { text: 'Points 4', top: 0 };
  const rebounds = { text: 'Rebounds 0', top: HEIGHT };
  show({ points, rebounds });
  tap('points', 1000, LOW);
  show({ points: { ...points, text: 'Points 5' }, rebounds });
  tap('points', 120, LOW);
  tap('rebounds', 120, HIGH);
  tap('points', 120, LOW);
  expect(pressed()).toEqual(['Points 4', 'Points 5', 'Rebounds 0', 'Points 5']);

  now += 1000;
  for (const page of ['game', 'team', 'league']) {
    show({ [page]: { text: '', top: 0, kind: 'back' } });
    tap(page, 120);
  }
  show({ menu: { text: 'Menu', top: 0 } });
  tap('menu', 120);
  expect(pressed().slice(4)).toEqual(['', '', '']);
});

test.each<[string, Buttons, string, number, number]>([
  ['has changed its text', { pause: { text: 'Resume', top: 0 } }, 'pause', MIDDLE, MIDDLE],
  ['has moved under the finger', { below: { text: 'Pause', top: 0 } }, 'below', MIDDLE, MIDDLE],
  ['has moved over the first one', { pause, below: { text: 'Pause', top: 0 } }, 'below', MIDDLE, MIDDLE],
  ['is next to the place that the first one has left', { pause: { ...pause, top: 500 }, below }, 'below', LOW, HIGH],
  ['has just appeared beside the first one', { pause, other: below }, 'other', LOW, HIGH],
])('ignores the second half of a double tap on a button that %s', (_what, after, second, firstPlace, secondPlace) => {
  show({ pause, below });
  tap('pause', 1000, firstPlace);
  show(after);
  tap(second, 150, secondPlace);
  tap(second, 150, secondPlace);
  expect(pressed()).toEqual(['Pause']);
  // The next tap counts, because ignored taps don't extend the wait.
  tap(second, 150, secondPlace);
  expect(onPress).toHaveBeenCalledTimes(2);
});

test.each<[string, [string, number, number][]]>([
  [
    'taps 0.3 s apart',
    [
      ['yes', 300, HIGH],
      ['yes', 300, HIGH],
      ['yes', 300, HIGH],
    ],
  ],
  ['a tap after 0.45 s, 40 px away', [['yes', 450, LOW]]],
  [
    'a tap soon after another one on the page',
    [
      ['ask', 300, HIGH],
      ['yes', 450, HIGH],
    ],
  ],
])('protects a dialog that has just opened from %s', (_what, hurried) => {
  const ask = { text: 'Delete', top: 0 };
  show({ ask });
  tap('ask', 1000, HIGH);
  show({ ask }, { yes: { text: 'Yes', top: 0 } });
  for (const one of hurried) tap(...one);
  expect(pressed()).not.toContain('Yes');
  // The finger has rested long enough, so this tap counts, and the quick one after it.
  tap('yes', 600);
  tap('yes', 150);
  expect(pressed().slice(-2)).toEqual(['Yes', 'Yes']);
});

test('accepts a tap on an option of a picker as soon as the option is visible', () => {
  show({ pick: { text: 'Sport', top: 0 } });
  tap('pick', 1000);
  show({}, { soccer: { text: 'Soccer', top: 0, role: 'option' } });
  tap('soccer', 450);
  expect(pressed()).toEqual(['Sport', 'Soccer']);
});

describe('with VoiceOver', () => {
  afterEach(() => jest.restoreAllMocks());
  /** If a button has no `onAccessibilityTap`, VoiceOver taps its middle, which may press another button. */
  const activate = (name: string) => screen.getByRole('button', { name }).props.onAccessibilityTap();

  test('presses a button that lies under a row, unless the button is disabled', () => {
    const remove = (isBusy: boolean) => (
      <Button hiddenBtn disabled={isBusy} onPress={() => onPress('Delete')}>
        Delete
      </Button>
    );
    const { rerender } = render(remove(false));
    activate('Delete');
    expect(pressed()).toEqual(['Delete']);
    rerender(remove(true));
    activate('Delete');
    expect(pressed()).toEqual(['Delete']);
  });

  test('offers an area with buttons as one more button, which needs no space', () => {
    const card = (
      <Pressable containsButtons areaLabel="View Falcons" onPress={() => onPress('team')}>
        <Button onPress={() => onPress('challenge')}>Challenge</Button>
      </Pressable>
    );
    const { unmount } = render(card);
    activate('View Falcons');
    expect(pressed()).toEqual(['team']);
    const [area, button] = screen.getAllByRole('button');
    expect(StyleSheet.flatten(area!.props.style)).toMatchObject({ position: 'absolute' });
    expect(button).toHaveTextContent('Challenge');

    // TalkBack offers the area itself.
    unmount();
    jest.replaceProperty(Platform, 'OS', 'android');
    render(card);
    expect(screen.getAllByRole('button')).toHaveLength(1);
  });
});
