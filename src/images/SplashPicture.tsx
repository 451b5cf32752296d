import { Image, StyleSheet } from 'react-native';
import { getSplashBackGroundSource } from './splashBackground';

/** Fills its parent with the picture behind the splash and the signed-out pages. */
export const SplashPicture = () => (
  <Image source={getSplashBackGroundSource()} resizeMode="cover" style={StyleSheet.absoluteFill} />
);
