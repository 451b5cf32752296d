import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { registerRootComponent } from 'expo';
import { Text } from 'react-native';

const Stack = createNativeStackNavigator();
const Empty = () => <Text>Ready</Text>;

/** The least that an app with the same navigator is made of: what start-up is measured against. */
registerRootComponent(() => (
  <NavigationContainer>
    <Stack.Navigator>
      <Stack.Screen name="EMPTY" component={Empty} />
    </Stack.Navigator>
  </NavigationContainer>
));
