import { BackHandler, Platform } from 'react-native';

/** Takes over Android's back key and the browser's Escape, until the returned function is called. */
export function onBackKey(run: () => void): () => void {
  if (Platform.OS !== 'web') {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      run();
      return true;
    });
    return () => subscription.remove();
  }
  const handleKey = ({ key }: KeyboardEvent) => {
    if (key === 'Escape') run();
  };
  document.addEventListener('keyup', handleKey);
  return () => document.removeEventListener('keyup', handleKey);
}
