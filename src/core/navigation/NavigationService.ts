import { CommonActions, createNavigationContainerRef, StackActions } from '@react-navigation/native';
import { SessionValues } from '../session/SessionValues';
import type { ParamsOf } from './pageParams';
import { type RouteName, Routes } from './Routes';

export const NavigationAction = { BACK: 'back', PUSH: 'push', RESET: 'reset' } as const;
type NavigationActionName = (typeof NavigationAction)[keyof typeof NavigationAction];
export type NavParams = Record<string, any>;
/** A route's name, or an area of `Routes`, which stands for the area's own screen. */
export type RouteTarget = RouteName | { self: RouteName };

const { app } = Routes;
export const TAB_ROUTES: string[] = [
  app.main.home,
  app.main.event,
  app.main.network.self,
  app.conversation.list,
  app.me.self,
];

/** The app's navigation container. Its methods do nothing until its navigators are mounted. */
export const navigationRef = createNavigationContainerRef<any>();

let isFirstMainReset = true;
/** The number of the session that began on the school's page (see `hasOpenedSchool`). */
let schoolOpenedIn = 0;
/** Called before a team's page opens. The ad manager replaces it, to show a full-page ad first. */
let teamPageGate = (open: () => void) => open();

const nameOf = (route: RouteTarget): string => {
  const name = typeof route === 'string' ? route : route.self;
  return name === app.self ? app.login : name;
};

const mainTab = (tab: string, navParams?: NavParams) => ({ screen: tab, params: { navParams } });

const isOpen = (name: string) => navigationRef.getRootState()?.routes.some(route => route.name === name);

/**
 * While React applies a render, the container's reference is empty for a moment. Then this waits until the render is
 * done.
 */
function whenReady(work: () => void): void {
  if (navigationRef.isReady()) work();
  else setTimeout(() => navigationRef.isReady() && work(), 0);
}

const resetTo = (name: string, params: object) =>
  navigationRef.dispatch(CommonActions.reset({ index: 0, routes: [{ name, params }] }));

/** The first reset to the main tabs opens the Network tab, if the member's school shows a grid of widgets there. */
function reset(name: string, navParams?: NavParams): void {
  if (TAB_ROUTES.includes(name)) {
    if (isOpen(app.main.self)) resetTo(app.main.self, mainTab(name, navParams));
    return;
  }
  const opensSchool = name === app.main.self && isFirstMainReset && SessionValues.get('isPrimaryNetworkWidgetEnabled');
  if (name === app.main.self) isFirstMainReset = false;
  if (opensSchool) {
    schoolOpenedIn = SessionValues.get('number');
    resetTo(name, mainTab(app.main.network.self, navParams));
  } else resetTo(name, { navParams });
}

export const NavigationService = {
  /** Opens a page. If the page is open already, returns to it, and gives it the new parameters. */
  navigateToPage<Route extends RouteTarget>(route: Route, ...[navParams]: ParamsOf<Route>): void {
    const name = nameOf(route);
    const open = () =>
      whenReady(() => {
        if (!TAB_ROUTES.includes(name)) navigationRef.navigate(name, { navParams }, { pop: true });
        else if (isOpen(app.main.self)) navigationRef.navigate(app.main.self, mainTab(name, navParams), { pop: true });
      });
    if (name === app.team.self) teamPageGate(open);
    else open();
  },

  /**
   * Closes the page with the route key `key` and all pages above it, and shows another one instead. If that one is open
   * already below them, returns to it.
   */
  replacePage<Route extends RouteTarget>(key: string | undefined, route: Route, ...[navParams]: ParamsOf<Route>): void {
    whenReady(() => {
      const target = navigationRef.getRootState()?.key;
      navigationRef.dispatch({ ...StackActions.popTo(nameOf(route), { navParams }), source: key, target });
    });
  },

  navigateByAction<Route extends RouteTarget>(
    action: NavigationActionName,
    route?: Route,
    navParams?: ParamsOf<Route>[0],
  ): void {
    whenReady(() => {
      if (action === NavigationAction.BACK) {
        if (navigationRef.canGoBack()) navigationRef.goBack();
      } else if (route && action === NavigationAction.PUSH) {
        navigationRef.dispatch(StackActions.push(nameOf(route), { navParams }));
      } else if (route && action === NavigationAction.RESET) {
        reset(nameOf(route), navParams);
      }
    });
  },

  /** Closes all pages and opens the start page of the signed-in user. */
  openStart(): void {
    const start = SessionValues.get('superAdmin') ? app.admin.self : app.main.self;
    NavigationService.navigateByAction(NavigationAction.RESET, start);
  },

  /** Closes all pages and opens the main tabs, with this tab selected. */
  resetToMainTab<Tab extends RouteName>(tab: Tab, ...[navParams]: ParamsOf<Tab>): void {
    whenReady(() => resetTo(app.main.self, mainTab(tab, navParams)));
  },

  /**
   * Closes all pages and opens new main tabs, with the same tab selected as before. If no main tabs were open, this
   * opens the start page instead, because administrators have a start page of their own.
   */
  reopenMainTabs(): void {
    whenReady(() => {
      const { routes, index = 0 } =
        navigationRef.getRootState()?.routes.find(({ name }) => name === app.main.self)?.state ?? {};
      if (routes) resetTo(app.main.self, mainTab(routes[index]!.name));
      else NavigationService.openStart();
    });
  },

  /**
   * Closes a page that lies under the visible one, so that Back skips it. If `home` is given, the pages between `home`
   * and that page close, too.
   */
  closeBelow(route: RouteTarget, home?: RouteTarget): void {
    whenReady(() => {
      const { routes, ...stack } = navigationRef.getRootState()!;
      const names = routes.map(({ name }) => name);
      const at = names.lastIndexOf(nameOf(route));
      if (at < 0) return;
      const homeAt = home ? names.lastIndexOf(nameOf(home), at) : -1;
      const remaining = [...routes.slice(0, homeAt < 0 ? at : homeAt + 1), ...routes.slice(at + 1)];
      navigationRef.dispatch(CommonActions.reset({ ...stack, routes: remaining, index: remaining.length - 1 }));
    });
  },

  goBack(): void {
    NavigationService.navigateByAction(NavigationAction.BACK);
  },

  getNavParams: (props: any): NavParams => props?.route?.params?.navParams ?? {},

  getRefreshParams: (props: any): NavParams => props?.route?.params?.params?.refreshParams ?? {},

  /** Gives new data to the visible screen. The parameters that the screen was opened with stay. */
  refreshCurrentPageWithParam(refreshParams: NavParams): void {
    const shown = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
    if (!shown) return;
    navigationRef.dispatch({ ...CommonActions.setParams({ params: { refreshParams } }), source: shown.key });
  },

  /** The name of the visible page's route. If the main tabs are visible, it is the selected tab's. */
  getCurrentScreenRouterName: (): string => (navigationRef.isReady() && navigationRef.getCurrentRoute()?.name) || '',

  /** Whether the current session began on the school's page. Then the app needn't lead the member there again. */
  hasOpenedSchool: (): boolean => schoolOpenedIn === SessionValues.get('number'),

  setTeamPageGate(gate: typeof teamPageGate): void {
    teamPageGate = gate;
  },
  passTeamPageGate: (open: () => void): void => teamPageGate(open),
};
