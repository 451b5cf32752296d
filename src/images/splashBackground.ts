import { Dimensions, type ImageSourcePropType, PixelRatio, Platform } from 'react-native';

/** The picture behind the splash and the signed-out screens, in the size that suits the device. */
export function getSplashBackGroundSource(): ImageSourcePropType {
  if (Platform.OS !== 'ios') {
    return PixelRatio.get() > 3 ? require('./splash/xxhdpi.jpg') : require('./splash/xhdpi.jpg');
  }
  const { width, height } = Dimensions.get('window');
  switch (`${width}x${height}`) {
    case '320x480':
    case '640x960':
      return require('./splash/Default.jpg');
    case '640x1136':
      return require('./splash/Default-568.jpg');
    case '750x1334':
      return require('./splash/Default-667h.jpg');
    default:
      return require('./splash/Default-736h.jpg');
  }
}
