import { useContext, useEffect, useRef, useState } from 'react';
import { type ModalProps, Modal as Window } from 'react-native';
import { PageKey } from '@/core/navigation/wayBack';
import { InSight } from '@/core/screens/inSight';
import { NoteEntry, noteNothing } from '@/core/screens/noteEntry';
import { onBackKey } from '@/platform/backKey';
import { catchTaps } from './catchTaps';
import { PageColumn } from './PageColumn';
import { InWindow } from './Pressed';
import { Toast } from './Toast';

/** As long as the slowest window needs to fade out; the browser lets taps through it. */
const LEAVING = 300;

/** A window over the page, which Back and Escape ask to close. */
export function Modal({ visible: isWanted = true, onRequestClose, children, ...props }: ModalProps) {
  const visible = useContext(InSight) && isWanted;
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
      catchTaps(LEAVING);
    };
  }, [visible]);
  if (!wasOpened) return null;
  return (
    <PageKey.Provider value={undefined}>
      <Window {...props} visible={visible}>
        <NoteEntry value={noteNothing}>
          <InWindow value={true}>
            {props.transparent ? children : <PageColumn color="#fff">{children}</PageColumn>}
          </InWindow>
        </NoteEntry>
        {visible && <Toast isInWindow />}
      </Window>
    </PageKey.Provider>
  );
}
