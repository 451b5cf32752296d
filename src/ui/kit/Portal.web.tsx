import type { ReactNode } from 'react';
// @ts-expect-error The package brings no types.
import { createPortal } from 'react-dom';

/** Browsers put dialogs after the app's own element. Only what follows them there is drawn above them. */
export const Portal = ({ children }: { children: ReactNode }) => createPortal(children, document.body);
