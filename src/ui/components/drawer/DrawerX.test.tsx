import { render, screen } from '@testing-library/react-native';
import type { ComponentProps, ComponentType } from 'react';
import { Drawer } from 'react-native-drawer-layout';
import { setLanguage } from '@/i18n';
import { DrawerX } from './DrawerX';

// The real one needs the native part of its animations.
jest.mock('react-native-drawer-layout', () => ({ Drawer: () => null }));

afterEach(() => setLanguage('en'));

test('tells screen readers in the language of the app how to close the drawer', () => {
  setLanguage('zh');
  render(<DrawerX content={null}>{null}</DrawerX>);
  const { overlayAccessibilityLabel } = screen.UNSAFE_getByType(
    Drawer as ComponentType<ComponentProps<typeof Drawer>>,
  ).props;
  expect(overlayAccessibilityLabel).toBe('关闭侧边栏');
});
