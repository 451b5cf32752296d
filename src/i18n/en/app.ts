/** Texts of the whole app, by the path of their table. */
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
    title: 'Switch Accounts?',
    named: 'This link signs in as {{email}}, in place of the account that you use now.',
    unnamed: 'This link signs in with another account than the one that you use now.',
    cancel: 'Cancel',
    confirm: 'Switch',
  },
  'screens.base': {
    deactivatedAccount: 'You account is not activated. Please contact your network administrator!',
    ok: 'OK',
  },
};
