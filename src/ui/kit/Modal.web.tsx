import { useContext, useEffect, useRef, useState } from 'react';
import { type ModalProps, Modal as Window } from 'react-native';
import { PageKeyContext } from '@/core/navigation/headerBack';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { VisibilityContext } from '@/core/screens/visibility';
import { onBackKey } from '@/platform/backKey';
import { blockTaps } from './blockTaps';
import { PageColumn } from './PageColumn';
import { InModalContext } from './Pressable';
import { Toast } from './Toast';

/** As long as the slowest window needs to fade out; the browser lets taps through it. */
const LEAVING = 300;

/** A window over the page, which Back and Escape ask to close. */
export function Modal({ visible: isWanted = true, onRequestClose, children, ...props }: ModalProps) {
  const visible = useContext(VisibilityContext) && isWanted;
  // Each window leaves an element in the document, also the windows of pages that are only drawn ahead.
  const [wasOpened, setOpened] = useState(visible);
  if (visible && !wasOpened) setOpened(true);
  const close = useRef<(() => void) | undefined>(undefined);
  close.current = onRequestClose as () => void;
  useEffect(() => {
    if (!visible) return;
    const leave = onBackKey(() => {
      close.current?.();
      return true;
    });
    return () => {
      leave();
      blockTaps(LEAVING);
    };
  }, [visible]);
  if (!wasOpened) return null;
  return (
    <PageKeyContext.Provider value={undefined}>
      <Window {...props} visible={visible}>
        <MarkDirtyContext value={neverDirty}>
          <InModalContext value={true}>
            {props.transparent ? children : <PageColumn color="#fff">{children}</PageColumn>}
          </InModalContext>
        </MarkDirtyContext>
        {visible && <Toast isInModal />}
      </Window>
    </PageKeyContext.Provider>
  );
}
