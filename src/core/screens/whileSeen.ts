import { AppState } from 'react-native';

const INTERVAL = 5000;
/** How many of them pass where little is expected to happen. */
const CALM = 6;

/**
 * Calls `ask` every few seconds as long as somebody looks, that is while the page is on top and the app in front, and at
 * once when somebody looks again. Unless it `isBusy`, half a minute passes in between. The returned function ends it.
 */
export function whileSeen(navigation: any, ask: () => void, isBusy = () => true): () => void {
  let turns = 0;
  const askIfSeen = () => {
    if (navigation?.isFocused() !== false && AppState.currentState !== 'background') ask();
  };
  const timer = setInterval(() => {
    if (isBusy() || ++turns % CALM === 0) askIfSeen();
  }, INTERVAL);
  const ofApp = AppState.addEventListener('change', askIfSeen);
  const leavePage = navigation?.addListener('focus', askIfSeen);
  return () => {
    clearInterval(timer);
    ofApp.remove();
    leavePage?.();
  };
}
