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

/** From a page that the app was led to afresh, the way back is the start. */
function wayBack({ navigation, route }: PageProps): (() => void) | undefined {
  const { type, routes } = navigation.getState();
  const isFirst = routes[0]?.key === route.key;
  if (type !== 'stack' || (isFirst && STARTS.includes(route.name))) return;
  if (!isFirst && !NavigationService.getNavParams({ route }).needReset) return NavigationService.goBack;
  return () => NavigationService.navigateByAction(NavigationAction.RESET, app.main.self);
}

/** Shows in place of a page that it is loading, or what has gone wrong with it. */
export const PlaceholderPage = ({
  navigation,
  route,
  ...state
}: PageProps & Pick<ScreenFrameProps, 'loading' | 'onRetry'>) => (
  <ScreenFrame {...state} onBack={wayBack({ navigation, route })} />
);
