import { StackActions } from '@react-navigation/native';
import { Platform } from 'react-native';
import { navigationRef } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';

/** How many pages lie under the one that is shown; the splash is none to go back to. */
const pagesBelow = () => {
  const routes = navigationRef.getRootState()?.routes ?? [];
  return Math.max(routes.filter(({ name }) => name !== Routes.app.splash).length - 1, 0);
};

/** In the browser its Back button does what a phone's does: it closes a page, and leaves the app from the first one. */
export function followBrowserBack(): (() => void) | undefined {
  if (Platform.OS !== 'web') return;
  let below = 0;
  const keepInStep = () => {
    const now = pagesBelow();
    // A page that the app has closed itself goes from the browser's history too.
    if (now < below) window.history.go(now - below);
    while (below < now) window.history.pushState({ pagesBelow: ++below }, '');
    below = now;
  };
  const follow = ({ state }: PopStateEvent) => {
    const wanted = state?.pagesBelow ?? 0;
    if (wanted < below) {
      const closed = below - wanted;
      below = wanted;
      navigationRef.dispatch(StackActions.pop(closed));
      // A page that took the step for itself is still there.
      keepInStep();
    } else if (wanted > below) {
      // A closed page is gone: the Forward button finds nothing.
      window.history.go(below - wanted);
    }
  };
  // After a reload the app begins at its first page, wherever the browser's history stands.
  window.history.replaceState(null, '');
  window.addEventListener('popstate', follow);
  const stop = navigationRef.addListener('state', keepInStep);
  return () => {
    stop();
    window.removeEventListener('popstate', follow);
  };
}
