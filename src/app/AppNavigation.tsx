import { NavigationContainer } from '@react-navigation/native';
import { memo, useEffect } from 'react';
import { navigationRef } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { handleBackButton } from './handleBackButton';
import { pageLayout } from './pageLayout';
import { STACK_ROUTES, screenOf } from './screenOf';
import { createStack } from './stack';

const Stack = createStack();
const ignore = () => {};

/**
 * The stack of all screens. Its route "APP_MAIN" contains the five main tabs. Because of `memo`, changes outside don't
 * render all pages again.
 */
export const AppNavigation = memo(function AppNavigation() {
  useEffect(handleBackButton, []);
  return (
    <NavigationContainer ref={navigationRef} onUnhandledAction={ignore} documentTitle={{ enabled: false }}>
      <Stack.Navigator
        initialRouteName={Routes.app.splash}
        screenOptions={{ headerShown: false, statusBarStyle: 'light', fullScreenGestureEnabled: false }}
        screenLayout={pageLayout}
      >
        {STACK_ROUTES.map(name => (
          <Stack.Screen key={name} name={name} getComponent={screenOf(name)} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
});
