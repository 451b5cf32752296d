import { AppState } from 'react-native';

const INTERVAL = 5000;

/**
 * Calls `ask` every few seconds as long as somebody looks, that is while the page is on top and the app in front, and at
 * once when somebody looks again. The returned function ends it.
 */
export function whileSeen(navigation: any, ask: () => void, interval = INTERVAL): () => void {
  const askIfSeen = () => {
    if (navigation?.isFocused() !== false && AppState.currentState !== 'background') ask();
  };
  const timer = setInterval(askIfSeen, interval);
  const ofApp = AppState.addEventListener('change', askIfSeen);
  const leavePage = navigation?.addListener('focus', askIfSeen);
  return () => {
    clearInterval(timer);
    ofApp.remove();
    leavePage?.();
  };
}
