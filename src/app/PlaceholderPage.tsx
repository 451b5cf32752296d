import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { ScreenFrame, type ScreenFrameProps } from '@/ui/components/frame/ScreenFrame';

const { app } = Routes;
const STARTS: string[] = [app.splash, app.login, app.main.self];

export interface PageProps {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<ParamListBase>;
}

/**
 * Returns what the Back arrow does, or undefined if the page has none. If there is no page to go back to, or the page
 * was opened with `needReset`, the arrow leads to the main tabs.
 */
function backHandlerOf({ navigation, route }: PageProps): (() => void) | undefined {
  const { type, routes } = navigation.getState();
  const isFirst = routes[0]?.key === route.key;
  if (type !== 'stack' || (isFirst && STARTS.includes(route.name))) return;
  if (!isFirst && !NavigationService.getNavParams({ route }).needReset) return NavigationService.goBack;
  return () => NavigationService.navigateByAction(NavigationAction.RESET, app.main.self);
}

/** Shown instead of a page while it is loading, or after it has failed. */
export const PlaceholderPage = ({
  navigation,
  route,
  ...state
}: PageProps & Pick<ScreenFrameProps, 'loading' | 'onRetry'>) => (
  <ScreenFrame {...state} onBack={backHandlerOf({ navigation, route })} />
);
