import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';
import { BackHandler } from 'react-native';

/** Has the phone's own way back do what the page's arrow does, where leaving would lose what has been entered. */
export function useWayBack(isTaken: boolean, goBack: () => void): void {
  const navigation = useContext(NavigationContext);
  const go = useRef(goBack);
  go.current = goBack;
  useEffect(() => {
    if (!isTaken) return;
    navigation?.setOptions({ gestureEnabled: false });
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      // The page may lie under another one.
      if (navigation?.isFocused() === false) return false;
      go.current();
      return true;
    });
    return () => {
      navigation?.setOptions({ gestureEnabled: true });
      subscription.remove();
    };
  }, [navigation, isTaken]);
}
