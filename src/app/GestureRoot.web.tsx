import { View } from 'react-native';

// A swipe to the side, such as one through the weeks, would leave the app for the page before it.
document.documentElement.style.overscrollBehavior = 'none';

export const GestureRoot = View;
