import type { ReactNode } from 'react';
// @ts-expect-error The package brings no types.
import { createPortal } from 'react-dom';

/** The browser's dialogs stand outside the app's own element: only what follows them there is drawn above them. */
export const Portal = ({ children }: { children: ReactNode }) => createPortal(children, document.body);
