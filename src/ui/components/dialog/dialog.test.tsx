import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { createRef } from 'react';
import { Alert, AppState, Modal, Platform, Text } from 'react-native';
import { Logger } from '@/core/Logger';
import { closeAlert, showAlert } from '@/core/prompts';
import { AlertHost } from './AlertHost';
import { BulletinBoard, boardHeightOf } from './BulletinBoard';
import { CommonModal } from './CommonModal';
import { Dialog } from './Dialog';
import { FilterDialog } from './FilterDialog';

const pressBack = () => act(() => screen.UNSAFE_getByType(Modal).props.onRequestClose());
const tapOutside = () => fireEvent(screen.getByTestId('dialogBackdrop'), 'responderRelease');

describe('Dialog', () => {
  const body = <Text>body</Text>;

  test('stays open after `show()` when its owner is rendered again', () => {
    const dialog = createRef<Dialog>();
    const { rerender } = render(<Dialog ref={dialog}>{body}</Dialog>);
    expect(screen.queryByText('body')).toBeNull();
    act(() => dialog.current?.show());
    rerender(<Dialog ref={dialog}>{body}</Dialog>);
    expect(screen.getByText('body')).toBeTruthy();
    pressBack();
    rerender(<Dialog ref={dialog}>{body}</Dialog>);
    expect(screen.queryByText('body')).toBeNull();
  });

  test('follows `visible` from the first render on, and reports each attempt to close it', () => {
    const onClose = jest.fn();
    const dialog = (closeWhenTapOutside: boolean) => (
      <Dialog visible closeWhenTapOutside={closeWhenTapOutside} tapOutsideCloseCallBack={onClose}>
        <Dialog.Header>{body}</Dialog.Header>
      </Dialog>
    );
    const { rerender } = render(dialog(false));
    tapOutside();
    expect(onClose).not.toHaveBeenCalled();
    pressBack();
    fireEvent.press(screen.getByLabelText('Close'));
    rerender(dialog(true));
    tapOutside();
    expect(onClose).toHaveBeenCalledTimes(3);
    expect(screen.getByText('body')).toBeTruthy();
  });
});

describe('BulletinBoard', () => {
  const options = (count: number) =>
    Array.from({ length: count }, (_, index) => ({ icon: 'people', text: `${index}` }));

  test.each([
    ['two rows', { optionList: options(5) }, 255],
    ['a title', { optionList: options(5), title: 'Team' }, 300],
    ['no bottom row', { optionList: options(3), bottomButton: '' }, 105],
    ['no options', { optionList: [] }, 45],
    ['a given `boardHeight`', { optionList: options(5), boardHeight: 350 }, 350],
  ])('computes its height with %s', (_name, props, height) => expect(boardHeightOf(props)).toBe(height));

  test('keeps its position when its owner is rendered again, and closes after an option that throws', () => {
    jest.useFakeTimers();
    const report = jest.spyOn(Logger, 'throw').mockImplementation(() => {});
    const board = createRef<BulletinBoard>();
    const action = jest.fn(() => {
      throw new Error('refused');
    });
    const sheet = () => <BulletinBoard ref={board} optionList={[{ icon: 'mail', text: 'Invite', action }]} />;
    const offset = () => JSON.stringify(screen.toJSON()).match(/"translateY":(-?[\d.]+)/)?.[1];
    const { rerender } = render(sheet());
    act(() => board.current?.show());
    act(() => screen.UNSAFE_getByType(Modal).props.onShow());
    act(() => jest.advanceTimersByTime(300));
    expect(offset()).toBe('0');
    rerender(sheet());
    expect(offset()).toBe('0');

    fireEvent.press(screen.getByText('Invite'));
    expect(action).not.toHaveBeenCalled();
    act(() => jest.advanceTimersByTime(60));
    expect(action).toHaveBeenCalledTimes(1);
    expect(report).toHaveBeenCalledTimes(1);
    expect(screen.queryByText('Invite')).toBeNull();
    jest.useRealTimers();
  });
});

test('opens `CommonModal` without the options of the previous call', () => {
  const modal = createRef<CommonModal>();
  const onConfirm = jest.fn();
  const onOutside = jest.fn();
  render(<CommonModal ref={modal} />);
  act(() =>
    modal.current?.show({
      body: 'first',
      showCancelButton: true,
      onConfirmButtonPress: onConfirm,
      tapOutsideCloseCallBack: onOutside,
    }),
  );
  pressBack();
  expect(onOutside).toHaveBeenCalledTimes(1);
  act(() => modal.current?.show({ body: 'second' }));
  expect(screen.queryByText('Cancel')).toBeNull();
  fireEvent.press(screen.getByText('OK'));
  expect(screen.queryByText('second')).toBeNull();
  act(() => modal.current?.show());
  tapOutside();
  expect(onConfirm).not.toHaveBeenCalled();
  expect(onOutside).toHaveBeenCalledTimes(1);
});

test('searches with the chosen filters only if the user submits them', () => {
  const texts = { title: 'Filter', cancelText: 'Cancel', submitText: 'Search' };
  const [onCancel, onSubmit] = [jest.fn(), jest.fn()];
  const timesCalled = () => [onCancel, onSubmit].map(({ mock }) => mock.calls.length);
  render(
    <FilterDialog visible {...texts} onCancel={onCancel} onSubmit={onSubmit}>
      {null}
    </FilterDialog>,
  );
  fireEvent.press(screen.getByText('Cancel'));
  expect(timesCalled()).toEqual([1, 0]);
  fireEvent.press(screen.getByText('Search'));
  expect(timesCalled()).toEqual([1, 1]);
});

describe('AlertHost', () => {
  const onPress = jest.fn();
  const onDelete = jest.fn();
  const cancel = { text: 'Cancel', style: 'cancel', onPress } as const;
  beforeEach(() => onPress.mockClear());

  test('shows alerts one after another, and ignores Back when the only button has an action', () => {
    jest.replaceProperty(Platform, 'OS', 'android');
    render(<AlertHost />);
    act(() => {
      showAlert('first', '', [{ text: 'Go', onPress }]);
      for (const _twice of [1, 2]) showAlert('second', '', [{ text: 'OK' }]);
    });
    pressBack();
    tapOutside();
    expect(screen.queryByText('second')).toBeNull();
    fireEvent.press(screen.getByText('Go'));
    expect(onPress).toHaveBeenCalledTimes(1);
    expect(screen.getByText('second')).toBeTruthy();
    pressBack();
    expect(screen.queryByText('second')).toBeNull();
  });

  test('shows the cancel button of a question first, and presses it on Back', () => {
    jest.replaceProperty(Platform, 'OS', 'android');
    render(<AlertHost />);
    act(() => showAlert('Delete?', '', [{ text: 'Delete', onPress: onDelete }, cancel]));
    expect(screen.getAllByRole('button').map(button => within(button).getByText(/./).props.children)).toEqual([
      'Cancel',
      'Delete',
    ]);
    pressBack();
    expect([onPress.mock.calls.length, onDelete.mock.calls.length]).toEqual([1, 0]);
    expect(screen.queryByText('Delete?')).toBeNull();
  });

  test("shows the system's alert on iOS, and none that repeats the open one", () => {
    jest.replaceProperty(Platform, 'OS', 'ios');
    const show = jest.spyOn(Alert, 'alert').mockImplementation();
    render(<AlertHost />);
    const showDisconnected = () => act(() => showAlert('Disconnected', '', [cancel]));
    showDisconnected();
    act(() => closeAlert('Disconnected'));
    showDisconnected();
    expect(show).toHaveBeenCalledTimes(1);
    act(() => show.mock.calls[0]![2]![0]!.onPress!());
    expect(onPress).toHaveBeenCalledTimes(1);
    showDisconnected();
    expect(show).toHaveBeenCalledTimes(2);
  });

  test('shows an iOS alert only when the app is no longer in the background', () => {
    jest.replaceProperty(Platform, 'OS', 'ios');
    const show = jest.spyOn(Alert, 'alert').mockReset();
    const listen = jest.spyOn(AppState, 'addEventListener');
    AppState.currentState = 'background';
    render(<AlertHost />);
    act(() => showAlert('Disconnected', '', [cancel]));
    act(() => closeAlert('Disconnected'));
    act(() => showAlert('Delete?', '', [cancel]));
    expect(show).not.toHaveBeenCalled();
    AppState.currentState = 'active';
    act(() => listen.mock.lastCall![1]('active'));
    expect(show.mock.calls.map(([title]) => title)).toEqual(['Delete?']);
  });
});
