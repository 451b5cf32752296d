import type { ComponentType } from 'react';
import { TAB_ROUTES } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';

type Screen = () => ComponentType<any>;

const { app } = Routes;
const notBuiltYet: Screen = () => require('./NotBuiltScreen').NotBuiltScreen;

/** Which screen answers each route of the stack. A screen's module runs when the screen first opens. */
export const stackScreens: Partial<Record<string, Screen>> = {
  [app.splash]: () => require('@/screens/splash/SplashScreen').SplashScreen,
  [app.login]: () => require('@/screens/login/LoginScreen').LoginScreen,
  [app.register]: () => require('@/screens/register/RegisterScreen').RegisterScreen,
  [app.registerDetail]: () => require('@/screens/registerDetail/RegisterDetailScreen').RegisterDetailScreen,
  [app.forgotPassword]: () => require('@/screens/forgotPassword/ForgotPasswordScreen').ForgotPasswordScreen,
  [app.networkSelector]: () => require('@/screens/networkSelector/NetworkSelectorScreen').NetworkSelectorScreen,
  [app.me.resetPassword]: () => require('@/screens/me/resetPassword/ResetPasswordScreen').ResetPasswordScreen,
  [app.main.self]: () => require('./MainTabs').MainTabs,
  [app.intramural.self]: () => require('@/screens/intramural/default/IntramuralDefaultScreen').IntramuralDefaultScreen,
};

export const tabScreens: Partial<Record<string, Screen>> = {
  [app.main.home]: () => require('@/screens/member/default/MemberDefaultScreen').MemberDefaultScreen,
  [app.main.event]: () => require('@/screens/member/games/GamesScreen').GamesScreen,
};

const NO_SCREEN: string[] = [app.self, app.discover.searchHome, app.main.dashboard, app.main.discover];

const leaves = (tree: string | object): string[] =>
  typeof tree === 'string' ? [tree] : Object.values(tree).flatMap(leaves);

/** Every route of the stack, the splash first. */
export const STACK_ROUTES: string[] = [
  app.splash,
  ...leaves(Routes).filter(name => name !== app.splash && ![...NO_SCREEN, ...TAB_ROUTES].includes(name)),
];

export const screenOf = (name: string): Screen => stackScreens[name] ?? tabScreens[name] ?? notBuiltYet;
