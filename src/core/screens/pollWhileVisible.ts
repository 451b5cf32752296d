import { AppState } from 'react-native';

const MIN_INTERVAL = 5000;

/**
 * Calls `poll` every few seconds while the page is on top and the app isn't in the background, and at once when the
 * user returns. `getInterval` can make the pauses longer. The returned function ends the polling.
 */
export function pollWhileVisible(navigation: any, poll: () => void, getInterval = () => MIN_INTERVAL): () => void {
  const pollIfVisible = () => {
    if (navigation?.isFocused() !== false && AppState.currentState !== 'background') poll();
  };
  let waited = 0;
  const timer = setInterval(() => {
    waited += MIN_INTERVAL;
    if (waited < getInterval()) return;
    waited = 0;
    pollIfVisible();
  }, MIN_INTERVAL);
  const appListener = AppState.addEventListener('change', pollIfVisible);
  const stopFocusListener = navigation?.addListener('focus', pollIfVisible);
  return () => {
    clearInterval(timer);
    appListener.remove();
    stopFocusListener?.();
  };
}
