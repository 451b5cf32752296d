import { useContext, useEffect, useRef } from 'react';
import { type ModalProps, Modal as Window } from 'react-native';
import { onBackKey } from '@/platform/backKey';
import { InSight } from './inSight';

/** A window over the page, which Back and Escape ask to close. */
export function Modal({ visible: isWanted = true, onRequestClose, ...props }: ModalProps) {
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
  return <Window {...props} visible={visible} />;
}
