import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { navigationRef } from '@/core/navigation/NavigationService';
import { STACK_ROUTES, screenOf } from './routeTable';

const Stack = createNativeStackNavigator();
const ignore = () => {};

/** The stack of all screens; its route "APP_MAIN" holds the five main tabs. */
export function AppNavigation() {
  return (
    <NavigationContainer ref={navigationRef} onUnhandledAction={ignore} documentTitle={{ enabled: false }}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        {STACK_ROUTES.map(name => (
          <Stack.Screen key={name} name={name} getComponent={screenOf(name)} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
}
