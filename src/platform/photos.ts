import * as ImagePicker from 'expo-image-picker';
import { Platform } from 'react-native';

export interface PhotoOptions {
  quality?: number;
  includeBase64?: boolean;
}

export interface PickedPhoto {
  uri: string;
  base64?: string;
  fileName: string;
}

/** Gives the picked photos, or none when the member backed out. */
type Pick = (options: PhotoOptions) => Promise<PickedPhoto[]>;

const pickWith =
  (launch: typeof ImagePicker.launchCameraAsync): Pick =>
  async ({ quality = 1, includeBase64 = true }) => {
    const { assets } = await launch({ mediaTypes: ['images'], quality, base64: includeBase64 });
    return (assets ?? []).map(({ uri, base64, fileName }) => ({
      uri,
      base64: base64 ?? undefined,
      fileName: fileName ?? 'photo.jpg',
    }));
  };

export const takePhoto = pickWith(ImagePicker.launchCameraAsync);
export const choosePhoto = pickWith(ImagePicker.launchImageLibraryAsync);
export const mayUseCamera = async () => (await ImagePicker.requestCameraPermissionsAsync()).granted;

/** Puts a picked photo into a form for the server: phones send a file by its address, browsers the file itself. */
export async function appendPhoto(form: FormData, field: string, { uri, fileName }: PickedPhoto): Promise<void> {
  if (Platform.OS === 'web') form.append(field, await (await fetch(uri)).blob(), fileName);
  else form.append(field, { uri, name: fileName, type: 'multipart/form-data' } as unknown as Blob);
}
