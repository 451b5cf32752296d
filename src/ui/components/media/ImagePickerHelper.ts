/*
 * Asks the member for a source, camera or library, and hands the resulting files to the caller's
 * callbacks. Both sources go through one shared step that sorts the outcome into files, nothing
 * picked or an error. Only the camera needs a request for access before it.
 */
import { showAlert } from '@/core/prompts';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { choosePhoto, type PhotoOptions, type PickedPhoto, requestCameraAccess, takePhoto } from '@/platform/photos';

type OnPicked = (result: { files: PickedPhoto[] }) => void;

/** Lets the member take or choose a photo, and passes it to the caller. */
export const ImagePickerHelper = {
  // Returns as soon as the choices are shown, so results arrive only through the callbacks.
  handleUploadPhoto(
    options: PhotoOptions | undefined,
    onPicked: OnPicked,
    onError: (message: string) => void = ToastHelper.danger,
    onCancel?: () => void,
  ): void {
    const pick = async (from: typeof takePhoto) => {
      try {
        const files = await from(options ?? {});
        // An empty result means that nothing was picked. An error thrown by `onPicked` itself also
        // ends up in `onError`.
        if (files.length) onPicked({ files });
        else onCancel?.();
      } catch (error) {
        onError((error as Error)?.message || t('utils.imagePicker.unknownError'));
      }
    };
    const photograph = async () => {
      // There are three outcomes: true is allowed, false is denied, and undefined means that the
      // request itself failed. The last two get different messages.
      const isAllowed = await requestCameraAccess().catch(() => undefined);
      if (isAllowed) return pick(takePhoto);
      const key = isAllowed === false ? 'cameraPermissionDenied' : 'unknownError';
      ToastHelper.danger(t(`utils.imagePicker.${key}`));
    };
    const choices = [
      { text: t('utils.imagePicker.takePhotoButtonTitle'), onPress: photograph },
      { text: t('utils.imagePicker.chooseFromLibraryButtonTitle'), onPress: () => pick(choosePhoto) },
      { text: t('utils.imagePicker.cancelButtonTitle'), style: 'cancel' as const },
    ];
    showAlert(t('utils.imagePicker.imagePickerTitle'), '', choices, true);
  },
};
