/** Texts of the whole app. */
export const app = {
  app: {
    disconnectedAlertTitle: 'Disconnected',
    disconnectedAlertBody: 'There is no available network connection. Do you want to go offline?',
    disconnectedAlertCancelButtonText: 'Cancel',
    disconnectedAlertOkButtonText: 'Ok',
  },
  'common.common': {
    Home: 'Home',
    Network: 'Network',
    Me: 'Me',
    Chat: 'Chat',
    Events: 'Events',
    selectOne: 'Select One',
    back: 'Back',
  },
  'utils.imagePicker': {
    imagePickerTitle: 'Select a Photo',
    cancelButtonTitle: 'Cancel',
    takePhotoButtonTitle: 'Take Photo',
    chooseFromLibraryButtonTitle: 'Choose from Library',
    cameraPermissionDenied: 'Camera permission denied',
    unknownError: 'Unknown Error',
  },
  'services.offline.game.scanCheckInOfflineProcessor': {
    notRegisteredGame: 'Sorry, the player is not registered for this game.',
  },
  'links.signIn': {
    title: 'Sign In With This Link?',
    named: 'You are already signed in. This link signs you in as {{email}} instead.',
    unnamed: 'You are already signed in. This link signs you in to a different account instead.',
    cancel: 'Cancel',
    confirm: 'Sign In',
  },
  'screens.base': {
    deactivatedAccount: 'You account is not activated. Please contact your network administrator!',
    ok: 'OK',
  },
};
