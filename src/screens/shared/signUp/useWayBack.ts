import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';
import { BackHandler } from 'react-native';

/**
 * Has the way back of the phone or the browser do what the page's own arrow does, where closing the page would lose
 * what has been entered.
 */
export function useWayBack(isTaken: boolean, goBack: () => void): void {
  const navigation = useContext(NavigationContext);
  const go = useRef(goBack);
  go.current = goBack;
  useEffect(() => {
    if (!isTaken) return;
    /** Whether the page took the step: it may lie under another one. */
    const take = () => {
      const isShown = navigation?.isFocused() !== false;
      if (isShown) go.current();
      return isShown;
    };
    const key = BackHandler.addEventListener('hardwareBackPress', take);
    // Only the browser's button pops pages; the app itself goes back, navigates or starts afresh.
    const stop = navigation?.addListener('beforeRemove', event => {
      if (event.data.action.type === 'POP' && take()) event.preventDefault();
    });
    navigation?.setOptions({ gestureEnabled: false });
    return () => {
      key.remove();
      stop?.();
      navigation?.setOptions({ gestureEnabled: true });
    };
  }, [navigation, isTaken]);
}
