/** What gestures need around the whole app; in a browser, nothing. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';
