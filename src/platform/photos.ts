import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import * as ImagePicker from 'expo-image-picker';
import { requestPermissionsAsync, saveToLibraryAsync } from 'expo-media-library/legacy';
import { Platform } from 'react-native';

export interface PhotoOptions {
  /** From 0 to 1. */
  quality?: number;
  /** In pixels; a larger photo is scaled down. */
  maxWidth?: number;
  maxHeight?: number;
  includeBase64?: boolean;
  /** Also saves a photo from the camera among the device's own photos. */
  saveToPhotos?: boolean;
}

export interface PickedPhoto {
  uri: string;
  base64?: string;
  fileName: string;
}

/**
 * In pixels, for both sides. Older versions of Safari draw nothing on a larger canvas, and the photos of many phones are
 * larger.
 */
const LARGEST_CANVAS = 4096;

const DEFAULTS = { quality: 1, maxWidth: 500, maxHeight: 500, includeBase64: true, saveToPhotos: true };

async function scaled(photo: ImagePicker.ImagePickerAsset, options: typeof DEFAULTS): Promise<PickedPhoto> {
  const { uri, width, height, mimeType, fileName } = photo;
  const isPng = mimeType === 'image/png';
  const image = ImageManipulator.manipulate(uri, { maxWidth: LARGEST_CANVAS, maxHeight: LARGEST_CANVAS });
  const scale = Math.min(options.maxWidth / width, options.maxHeight / height);
  if (scale < 1) image.resize({ width: Math.round(width * scale), height: Math.round(height * scale) });
  const saved = await (await image.renderAsync()).saveAsync({
    format: isPng ? SaveFormat.PNG : SaveFormat.JPEG,
    compress: options.quality,
    base64: options.includeBase64,
  });
  const name = (fileName ?? 'photo').replace(/\.\w+$/, '');
  return { uri: saved.uri, base64: saved.base64, fileName: `${name}.${isPng ? 'png' : 'jpg'}` };
}

async function saveToDevice(uri: string): Promise<void> {
  if (Platform.OS === 'web') return;
  if ((await requestPermissionsAsync(true, ['photo'])).granted) await saveToLibraryAsync(uri);
}

/** Returns an empty list if the user cancels. */
type PickPhotos = (options?: PhotoOptions) => Promise<PickedPhoto[]>;

export const takePhoto: PickPhotos = async given => {
  const options = { ...DEFAULTS, ...given };
  const { assets } = await ImagePicker.launchCameraAsync({ mediaTypes: ['images'], quality: 1 });
  // If the photo can't be saved on the device, the app still uses it.
  if (options.saveToPhotos) for (const { uri } of assets ?? []) await saveToDevice(uri).catch(() => {});
  return Promise.all((assets ?? []).map(photo => scaled(photo, options)));
};

export const choosePhoto: PickPhotos = async given => {
  const { assets } = await ImagePicker.launchImageLibraryAsync({ mediaTypes: ['images'], quality: 1 });
  return Promise.all((assets ?? []).map(photo => scaled(photo, { ...DEFAULTS, ...given })));
};

export const requestCameraAccess = async () => (await ImagePicker.requestCameraPermissionsAsync()).granted;

/** Puts a photo into a form for the server, as the file itself. `fetch` can't send a file by its address. */
export async function photoForm({ uri, fileName }: PickedPhoto, fields: Record<string, string>): Promise<FormData> {
  const form = new FormData();
  const file = await (await fetch(uri)).blob();
  // On phones, `blob` returns the file without its type.
  form.append('Filedata', file.slice(0, file.size, fileName.endsWith('.png') ? 'image/png' : 'image/jpeg'), fileName);
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  return form;
}
