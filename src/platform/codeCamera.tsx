import { type BarcodeType, CameraView, useCameraPermissions } from 'expo-camera';
import { useEffect } from 'react';
import { Platform, type StyleProp, type ViewStyle } from 'react-native';
import { canReadCodes, prepareCodeDecoder } from './codeDecoder';

const TYPES: BarcodeType[] = [
  'qr',
  'aztec',
  'codabar',
  'code39',
  'code93',
  'code128',
  'datamatrix',
  'ean8',
  'ean13',
  'itf14',
  'pdf417',
  'upc_a',
  'upc_e',
];

/** Some browsers can't tell whether the user has allowed the camera, for example web views on Android. */
const canCheckAccess = Platform.OS !== 'web' || !!(navigator as Partial<Navigator>).permissions;

/**
 * The camera permission, and functions to request it and to check it again. If the browser can't check the permission,
 * the app requests it at once.
 */
export const useCameraAccess = () => useCameraPermissions({ request: !canCheckAccess });

interface CodeCameraProps {
  onRead: (code: string) => void;
  style?: StyleProp<ViewStyle>;
}

/** Shows the back camera's picture. Calls `onRead` repeatedly while the camera sees a code. */
export const CodeCamera = ({ onRead, style }: CodeCameraProps) => {
  useEffect(() => void prepareCodeDecoder(), []);
  return (
    <CameraView
      facing="back"
      barcodeScannerSettings={{ barcodeTypes: TYPES }}
      // Otherwise the camera would request a decoder from another server, although the browser can't run it.
      onBarcodeScanned={canReadCodes ? ({ data }) => onRead(data) : undefined}
      style={style}
    />
  );
};
