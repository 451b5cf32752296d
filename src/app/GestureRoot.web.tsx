import { View } from 'react-native';

// Otherwise a swipe to the side, for example to the next week, could also go back in the browser's history.
document.documentElement.style.overscrollBehavior = 'none';

export const GestureRoot = View;
