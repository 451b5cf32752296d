/*
 * Checks when `TextRow` sets `aria-invalid`, on one mounted row, so what it remembers carries over
 * between the steps.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { TextRow } from './TextRow';

test('marks a wrong text only after the user has left the field or tried to send the form', () => {
  const onBlur = jest.fn();
  const row = (isInvalid: boolean, wasSubmitted = false) => (
    <TextRow label="Email" isInvalid={isInvalid} wasSubmitted={wasSubmitted} onBlur={onBlur} />
  );
  const isMarked = () => !!screen.getByLabelText('Email').props['aria-invalid'];
  render(row(true));
  expect(isMarked()).toBe(false);
  screen.rerender(row(true, true));
  expect(isMarked()).toBe(true);
  // Takes back `wasSubmitted`, so the next mark can come only from the blur.
  screen.rerender(row(true));
  fireEvent(screen.getByLabelText('Email'), 'blur');
  expect(onBlur).toHaveBeenCalledTimes(1);
  expect(isMarked()).toBe(true);
  screen.rerender(row(false));
  expect(isMarked()).toBe(false);
});
