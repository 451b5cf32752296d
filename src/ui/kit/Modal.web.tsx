import { useContext, useEffect, useRef, useState } from 'react';
import { type ModalProps, Modal as Window } from 'react-native';
import { PageKey } from '@/core/navigation/wayBack';
import { onBackKey } from '@/platform/backKey';
import { InSight } from './inSight';

/** As long as the slowest window needs to fade out. */
const LEAVING = 300;

/** The browser lets taps through a window that is closing: until it has gone they end here, above the page. */
function catchTaps() {
  const pane = document.createElement('div');
  pane.style.cssText = 'position:fixed;inset:0;z-index:9999';
  document.body.append(pane);
  setTimeout(() => pane.remove(), LEAVING);
}

/** A window over the page, which Back and Escape ask to close. */
export function Modal({ visible: isWanted = true, onRequestClose, ...props }: ModalProps) {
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
      catchTaps();
    };
  }, [visible]);
  if (!wasOpened) return null;
  return (
    <PageKey.Provider value={undefined}>
      <Window {...props} visible={visible} />
    </PageKey.Provider>
  );
}
