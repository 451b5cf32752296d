import { BackHandler, Platform } from 'react-native';

/** Handles a step back. Returns false to leave it to the handler that was added before. */
type Take = () => boolean;

/** In browsers: the handlers of what is open over the pages, such as dialogs. The newest is last. */
const takers: Take[] = [];

export const browserBackKey = {
  /** The number of steps back that the handlers can take. */
  steps: () => takers.length,
  press: (): boolean => [...takers].reverse().some(take => take()),
  /** Called when the number of possible steps back may have changed. */
  onChange: () => {},
};

const pressAtEscape = ({ key }: KeyboardEvent) => {
  if (key === 'Escape') browserBackKey.press();
};

/**
 * Calls `take` for Android's back key, and for the browser's Back button and Escape key. The returned function ends
 * this.
 */
export function onBackKey(take: Take): () => void {
  if (Platform.OS !== 'web') {
    const subscription = BackHandler.addEventListener('hardwareBackPress', take);
    return () => subscription.remove();
  }
  takers.push(take);
  document.addEventListener('keyup', pressAtEscape);
  browserBackKey.onChange();
  return () => {
    takers.splice(takers.indexOf(take), 1);
    if (takers.length === 0) document.removeEventListener('keyup', pressAtEscape);
    browserBackKey.onChange();
  };
}
