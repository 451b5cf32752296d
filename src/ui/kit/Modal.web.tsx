import { useContext, useEffect, useRef } from 'react';
import { type ModalProps, Modal as Window } from 'react-native';
import { InSight } from '@/core/screens/inSight';
import { NoteEntry, noteNothing } from '@/core/screens/noteEntry';
import { onBackKey } from '@/platform/backKey';

/** A window over the page, which Back and Escape ask to close. */
export function Modal({ visible: isWanted = true, onRequestClose, children, ...props }: ModalProps) {
  const visible = useContext(InSight) && isWanted;
  const close = useRef<(() => void) | undefined>(undefined);
  close.current = onRequestClose as () => void;
  useEffect(() => {
    if (!visible) return;
    return onBackKey(() => {
      close.current?.();
      return true;
    });
  }, [visible]);
  return (
    <Window {...props} visible={visible}>
      <NoteEntry value={noteNothing}>{children}</NoteEntry>
    </Window>
  );
}
