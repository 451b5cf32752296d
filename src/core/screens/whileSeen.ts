import { AppState } from 'react-native';

const OFTEN = 5000;

/**
 * Calls `ask` every few seconds, or as seldom as `pause` says by then, as long as somebody looks, that is while the page
 * is on top and the app in front, and at once when somebody looks again. The returned function ends it.
 */
export function whileSeen(navigation: any, ask: () => void, pause = () => OFTEN): () => void {
  const askIfSeen = () => {
    if (navigation?.isFocused() !== false && AppState.currentState !== 'background') ask();
  };
  let waited = 0;
  const timer = setInterval(() => {
    waited += OFTEN;
    if (waited < pause()) return;
    waited = 0;
    askIfSeen();
  }, OFTEN);
  const ofApp = AppState.addEventListener('change', askIfSeen);
  const leavePage = navigation?.addListener('focus', askIfSeen);
  return () => {
    clearInterval(timer);
    ofApp.remove();
    leavePage?.();
  };
}
