import { Image, StyleSheet } from 'react-native';
import { getSplashBackGroundSource } from './splashBackground';

/** Fills its parent with the picture behind the splash and the signed-out pages. */
export const SplashPicture = () => (
  <Image source={getSplashBackGroundSource()} resizeMode="cover" style={styles.picture} />
);

// Without this size, the picture would be as large as its file, which is too small for tablets.
const styles = StyleSheet.create({ picture: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' } });
