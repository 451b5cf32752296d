import { StackActions } from '@react-navigation/native';
import { Platform } from 'react-native';
import { headerBackOf } from '@/core/navigation/headerBack';
import { navigationRef } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { browserBackKey, onBackKey } from '@/platform/backKey';

/** A step that leads through what a page within the page has added to the history is never announced. */
const UNHEARD = 1000;

/** The open pages; the splash is none to go back to. */
const openPages = () => (navigationRef.getRootState()?.routes ?? []).filter(({ name }) => name !== Routes.app.splash);

/** Whether the first page leads back too, as a school's home does to the grid that opened it. */
function isFirstLeadingBack(): boolean {
  let [page]: { key?: string; state?: any }[] = openPages();
  while (page?.state) page = page.state.routes[page.state.index ?? 0];
  return Boolean(headerBackOf(page?.key));
}

const stepsBack = () => Math.max(openPages().length - 1, 0) + Number(isFirstLeadingBack()) + browserBackKey.steps();
/** The same where the browser's history stands. */
const stepsInHistory = (): number => window.history.state?.stepsBack ?? 0;

/** Does what the arrow of the page on top does; false where it has none. */
function pressArrow(): boolean {
  const press = headerBackOf(navigationRef.getCurrentRoute()?.key);
  press?.();
  return Boolean(press);
}

/** Android's back key and the browser's Back close the window that is open, else they press the arrow of the page. */
export const handleBackButton = () => (Platform.OS === 'web' ? followBrowserBack() : onBackKey(pressArrow));

/** The browser's history has a step for each page and window that is open; from the first one Back leaves the app. */
function followBrowserBack(): () => void {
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
    if (!isMoving && steps > 0 && !browserBackKey.press() && !pressArrow()) {
      navigationRef.dispatch(StackActions.pop(steps));
    }
    isMoving = false;
    // What refused to close is still there, and a closed page is gone: the Forward button finds nothing.
    keepInStepSoon();
  };

  // After a reload the app begins at its first page, and so does the browser's history.
  keepInStepSoon();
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
