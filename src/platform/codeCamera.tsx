import { type BarcodeType, CameraView, useCameraPermissions } from 'expo-camera';
import type { StyleProp, ViewStyle } from 'react-native';
import { prepareCodeDecoder } from './codeDecoder';

prepareCodeDecoder();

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

/** Whether the camera may be used, and a way to ask for it. */
export const useCameraAccess = useCameraPermissions;

interface CodeCameraProps {
  onRead: (code: string) => void;
  style?: StyleProp<ViewStyle>;
}

/** The back camera's picture; it reports every code in it, as long as it sees one. */
export const CodeCamera = ({ onRead, style }: CodeCameraProps) => (
  <CameraView
    facing="back"
    barcodeScannerSettings={{ barcodeTypes: TYPES }}
    onBarcodeScanned={({ data }) => onRead(data)}
    style={style}
  />
);
