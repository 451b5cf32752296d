/** Gestures only work inside this view. Browsers don't need it. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';
