import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { registerRootComponent } from 'expo';
import { Text } from 'react-native';

const Stack = createNativeStackNavigator();
const Empty = () => <Text>Ready</Text>;

/** The smallest app with the same navigator. The benchmark compares the app's start with this one. */
registerRootComponent(() => (
  <NavigationContainer>
    <Stack.Navigator>
      <Stack.Screen name="EMPTY" component={Empty} />
    </Stack.Navigator>
  </NavigationContainer>
));
