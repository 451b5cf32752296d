import { render } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { VisibilityContext } from '@/core/screens/visibility';
import { AlertText } from './AlertText';

test('speaks an error when its page is visible, and again only after the error has changed', () => {
  const speak = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  const page = (isVisible: boolean, error: string) => (
    <VisibilityContext value={isVisible}>
      <AlertText>{error}</AlertText>
    </VisibilityContext>
  );
  const { rerender } = render(page(false, 'Offline'));
  expect(speak).not.toHaveBeenCalled();
  rerender(page(true, 'Offline'));
  rerender(page(true, 'Offline'));
  rerender(page(true, 'Refused'));
  expect(speak.mock.calls).toEqual([
    ['Offline', { queue: true }],
    ['Refused', { queue: true }],
  ]);
});
