import { BackHandler, Platform } from 'react-native';

/** Handles a step back. Returns false to leave it to the handler that was added before. */
type BackKeyHandler = () => boolean;

/** In browsers: the handlers of what is open over the pages, such as dialogs. The newest is last. */
const handlers: BackKeyHandler[] = [];

export const browserBackKey = {
  /** The number of steps back that the handlers can take. */
  steps: () => handlers.length,
  press: (): boolean => [...handlers].reverse().some(handler => handler()),
  /** Called when the number of possible steps back may have changed. */
  onChange: () => {},
};

const pressAtEscape = ({ key }: KeyboardEvent) => {
  if (key === 'Escape') browserBackKey.press();
};

/**
 * Calls `handler` for Android's back key, and for the browser's Back button and Escape key. The returned function ends
 * this.
 */
export function onBackKey(handler: BackKeyHandler): () => void {
  if (Platform.OS !== 'web') {
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
    return () => subscription.remove();
  }
  handlers.push(handler);
  document.addEventListener('keyup', pressAtEscape);
  browserBackKey.onChange();
  return () => {
    handlers.splice(handlers.indexOf(handler), 1);
    if (handlers.length === 0) document.removeEventListener('keyup', pressAtEscape);
    browserBackKey.onChange();
  };
}
