import { AppState } from 'react-native';

const OFTEN = 5000;

/**
 * Calls `poll` every few seconds while the page is on top and the app isn't in the background, and at once when the
 * user returns. `getInterval` can make the pauses longer. The returned function ends the polling.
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
