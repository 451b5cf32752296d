import { AppState } from 'react-native';

const OFTEN = 5000;

/**
 * Calls `ask` every few seconds, or as seldom as `pause` says by then, as long as somebody looks, that is while the page
 * is on top and the app in front, and at once when somebody looks again. The returned function ends it.
 */
export function pollWhileVisible(navigation: any, poll: () => void, getInterval = () => OFTEN): () => void {
  const pollIfVisible = () => {
    if (navigation?.isFocused() !== false && AppState.currentState !== 'background') poll();
  };
  let waited = 0;
  const timer = setInterval(() => {
    waited += OFTEN;
    if (waited < getInterval()) return;
    waited = 0;
    pollIfVisible();
  }, OFTEN);
  const ofApp = AppState.addEventListener('change', pollIfVisible);
  const leavePage = navigation?.addListener('focus', pollIfVisible);
  return () => {
    clearInterval(timer);
    ofApp.remove();
    leavePage?.();
  };
}
