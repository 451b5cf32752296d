import { StackActions } from '@react-navigation/native';
import { Platform } from 'react-native';
import { headerBackOf } from '@/core/navigation/headerBack';
import { navigationRef } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { browserBackKey, onBackKey } from '@/platform/backKey';

/**
 * In milliseconds. If the browser steps through entries that an iframe has added to the history, it sends no `popstate`
 * event. So don't wait longer than this for the event.
 */
const POPSTATE_TIMEOUT = 1000;

/** The open pages, without the splash page, because Back must not lead there. */
const openPages = () => (navigationRef.getRootState()?.routes ?? []).filter(({ name }) => name !== Routes.app.splash);

/** Whether the first page has a Back arrow, too. For example, a school's home can lead back to its grid. */
function isFirstLeadingBack(): boolean {
  let [page]: { key?: string; state?: any }[] = openPages();
  while (page?.state) page = page.state.routes[page.state.index ?? 0];
  return Boolean(headerBackOf(page?.key));
}

const stepsBack = () => Math.max(openPages().length - 1, 0) + Number(isFirstLeadingBack()) + browserBackKey.steps();
/** The steps back that the browser's current history entry stands for. */
const stepsInHistory = (): number => window.history.state?.stepsBack ?? 0;

/** Presses the Back arrow of the page on top. Returns false if it has none. */
function pressArrow(): boolean {
  const press = headerBackOf(navigationRef.getCurrentRoute()?.key);
  press?.();
  return Boolean(press);
}

/** Android's back key and the browser's Back close the open dialog, or else press the page's Back arrow. */
export const handleBackButton = () => (Platform.OS === 'web' ? syncBrowserHistory() : onBackKey(pressArrow));

/** Keeps one entry in the browser's history for each open page and dialog. On the first page, Back leaves the app. */
function syncBrowserHistory(): () => void {
  let pause: ReturnType<typeof setTimeout>;
  /** True while the app itself moves through the browser's history. */
  let isMoving = false;

  const sync = () => {
    isMoving = false;
    const surplus = stepsInHistory() - stepsBack();
    if (surplus > 0) {
      isMoving = true;
      window.history.go(-surplus);
      pause = setTimeout(sync, POPSTATE_TIMEOUT);
    }
    while (stepsInHistory() < stepsBack()) window.history.pushState({ stepsBack: stepsInHistory() + 1 }, '');
  };
  /** Waits a moment: if a dialog closes just when a page opens, the history can stay as it is. */
  const syncSoon = () => {
    if (isMoving) return;
    clearTimeout(pause);
    pause = setTimeout(sync, 0);
  };
  const handlePopState = ({ state }: PopStateEvent) => {
    // After a link inside an iframe, Safari's `history.state` stays that of a later entry when the user goes back.
    // Correct it, because `stepsInHistory` reads it.
    if (state?.stepsBack !== window.history.state?.stepsBack) window.history.replaceState(state, '');
    const steps = stepsBack() - stepsInHistory();
    if (!isMoving && steps > 0 && !browserBackKey.press() && !pressArrow()) {
      navigationRef.dispatch(StackActions.pop(steps));
    }
    isMoving = false;
    // Correct the history. A page that refused to close gets its entry back, and the Forward button can't reopen a
    // closed page.
    syncSoon();
  };

  // After a reload the app starts at its first page, so go back to the first entry in the browser's history too.
  syncSoon();
  window.addEventListener('popstate', handlePopState);
  browserBackKey.onChange = syncSoon;
  const stop = navigationRef.addListener('state', syncSoon);
  return () => {
    clearTimeout(pause);
    stop();
    browserBackKey.onChange = () => {};
    window.removeEventListener('popstate', handlePopState);
  };
}
