import { BackHandler, Platform } from 'react-native';

/** Takes a step back, or leaves it to whoever came before. */
type Take = () => boolean;

/** What lies over the pages in a browser, the newest last. */
const takers: Take[] = [];

export const browserBackKey = {
  /** How many steps back the takers stand for. */
  steps: () => takers.length,
  press: (): boolean => [...takers].reverse().some(take => take()),
  /** Runs when there are more or fewer of them. */
  onChange: () => {},
};

const pressAtEscape = ({ key }: KeyboardEvent) => {
  if (key === 'Escape') browserBackKey.press();
};

/** Takes over Android's back key, the browser's Back and Escape, until the returned function is called. */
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
