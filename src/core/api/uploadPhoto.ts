import { t } from '@/i18n';
import { type PickedPhoto, photoForm } from '@/platform/photos';
import { ApiService, type OnFailure, type OnSuccess } from './ApiService';

/** The address that shows an uploaded photo, and its path on the server. */
export interface UploadedPhoto {
  path: string;
  serverPath: string;
}

/** Uploads a photo. `fields` say what it belongs to. With `size`, the server stores a square of that many pixels. */
export async function uploadPhoto(
  upload: 'postFileToServer' | 'postFileToMessageCenter',
  photo: PickedPhoto,
  fields: Record<string, string>,
  onSuccess: OnSuccess<UploadedPhoto>,
  onFailure: OnFailure,
  size = 0,
) {
  const fail = (message?: string) => onFailure({ code: 1, message: message || t('utils.imagePicker.unknownError') });
  const handleReply = ({ data, message }: { data?: string[] | null; message?: string }) => {
    const [path, serverPath] = data ?? [];
    if (path && serverPath) onSuccess({ path, serverPath });
    else fail(message);
  };
  try {
    ApiService[upload](await photoForm(photo, fields), size, size, handleReply, onFailure);
  } catch {
    fail();
  }
}
