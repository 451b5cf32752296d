/** The navigator that puts each page over the one before it. */
export { createNativeStackNavigator as createStack } from '@react-navigation/native-stack';
