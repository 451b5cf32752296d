import { StackActions } from '@react-navigation/native';
import { Platform } from 'react-native';
import { navigationRef } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { browserBackKey } from '@/platform/backKey';

/** A step that leads through what a page within the page has added to the history is never announced. */
const UNHEARD = 1000;

/** How many pages lie under the one that is shown; the splash is none to go back to. */
const pagesBelow = () => {
  const routes = navigationRef.getRootState()?.routes ?? [];
  return Math.max(routes.filter(({ name }) => name !== Routes.app.splash).length - 1, 0);
};
const stepsBack = () => pagesBelow() + browserBackKey.steps();
/** The same where the browser's history stands. */
const stepsInHistory = (): number => window.history.state?.stepsBack ?? 0;

/**
 * In the browser its Back button does what a phone's does: it closes the window that is open, else the page, and leaves
 * the app from the first one.
 */
export function followBrowserBack(): (() => void) | undefined {
  if (Platform.OS !== 'web') return;
  let pause: ReturnType<typeof setTimeout>;
  /** The app itself moves the browser through its history. */
  let isMoving = false;

  const keepInStep = () => {
    isMoving = false;
    const surplus = stepsInHistory() - stepsBack();
    if (surplus > 0) {
      isMoving = true;
      window.history.go(-surplus);
      pause = setTimeout(keepInStep, UNHEARD);
    }
    while (stepsInHistory() < stepsBack()) window.history.pushState({ stepsBack: stepsInHistory() + 1 }, '');
  };
  /** A window often closes and a page opens in one go: that is no step at all. */
  const keepInStepSoon = () => {
    if (isMoving) return;
    clearTimeout(pause);
    pause = setTimeout(keepInStep, 0);
  };
  const follow = () => {
    const steps = stepsBack() - stepsInHistory();
    if (!isMoving && steps > 0 && !browserBackKey.press()) navigationRef.dispatch(StackActions.pop(steps));
    isMoving = false;
    // What refused to close is still there, and a closed page is gone: the Forward button finds nothing.
    keepInStepSoon();
  };

  // After a reload the app begins at its first page, wherever the browser's history stands.
  window.history.replaceState(null, '');
  window.addEventListener('popstate', follow);
  browserBackKey.onChange = keepInStepSoon;
  const stop = navigationRef.addListener('state', keepInStepSoon);
  return () => {
    clearTimeout(pause);
    stop();
    browserBackKey.onChange = () => {};
    window.removeEventListener('popstate', follow);
  };
}
