import { useEffect, useRef } from 'react';
import { type ModalProps, Modal as Window } from 'react-native';
import { onBackKey } from '@/platform/backKey';

/** A window over the page, which Back and Escape ask to close. */
export function Modal({ visible = true, onRequestClose, ...props }: ModalProps) {
  const close = useRef<(() => void) | undefined>(undefined);
  close.current = onRequestClose as () => void;
  useEffect(() => {
    if (!visible) return;
    return onBackKey(() => {
      close.current?.();
      return true;
    });
  }, [visible]);
  return <Window {...props} visible={visible} />;
}
