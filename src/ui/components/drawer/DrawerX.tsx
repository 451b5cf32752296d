import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, type Ref, useContext, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform, StyleSheet, View, type ViewInstance } from 'react-native';
import { Drawer } from 'react-native-drawer-layout';
import { VisibilityScope } from '@/core/screens/visibility';
import { t } from '@/i18n';
import { onBackKey } from '@/platform/backKey';

export interface DrawerHandle {
  open(): void;
  close(): void;
  toggle(): void;
}

export interface DrawerXProps {
  /** The drawer's body: the side bar. */
  content: ReactNode;
  children: ReactNode;
  onOpen?: () => void;
  onClose?: () => void;
  ref?: Ref<DrawerHandle>;
}

/** The side drawer of the main pages. Its content is rendered when the drawer first opens. */
export function DrawerX({ content, children, onOpen, onClose, ref }: DrawerXProps) {
  const page = useContext(NavigationContext);
  const [isOpen, setOpen] = useState(false);
  const [wasOpened, setOpened] = useState(false);
  /** While the drawer is out of sight, the keyboard can't reach its content. */
  const [isVisible, setVisible] = useState(false);
  const body = useRef<ViewInstance>(null);

  const appear = () => {
    setOpened(true);
    setVisible(true);
  };
  const open = () => {
    appear();
    setOpen(true);
  };
  const close = () => setOpen(false);
  useImperativeHandle(ref, () => ({ open, close, toggle: () => (isOpen ? close() : open()) }));

  const latest = useRef({ onOpen, onClose, page });
  latest.current = { onOpen, onClose, page };
  useEffect(() => {
    if (!isOpen) return;
    const opener = Platform.OS === 'web' ? (document.activeElement as HTMLElement) : null;
    body.current?.focus();
    latest.current.onOpen?.();
    const { page } = latest.current;
    const stopListening = onBackKey(() => {
      const isShown = page?.isFocused() !== false;
      if (isShown) setOpen(false);
      return isShown;
    });
    // The drawer stays open when another page covers its page, and closes when another tab opens.
    const stopWatching = page?.addListener('blur', () => page.getParent()?.isFocused() && setOpen(false));
    return () => {
      stopListening();
      stopWatching?.();
      opener?.focus();
      latest.current.onClose?.();
    };
  }, [isOpen]);

  return (
    <Drawer
      open={isOpen}
      onOpen={open}
      onClose={close}
      onGestureStart={appear}
      overlayAccessibilityLabel={t('screens.components.leftSideBar.close')}
      onTransitionEnd={isClosing => isClosing && setVisible(false)}
      renderDrawerContent={() =>
        wasOpened && (
          <View ref={body} tabIndex={-1} style={[styles.body, !isVisible && styles.away]}>
            <VisibilityScope isShown={isVisible}>{content}</VisibilityScope>
          </View>
        )
      }
    >
      {children}
    </Drawer>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1, outlineWidth: 0, outlineStyle: 'solid' },
  away: { display: 'none' },
});
