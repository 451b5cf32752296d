/** Texts of the whole app. */
export const app = {
  'common.common': {
    Home: '首页',
    Network: '学校',
    Me: '我',
    Chat: '聊天',
    Events: '事件',
    selectOne: '请选择',
    back: '返回',
  },
  'utils.imagePicker': {
    imagePickerTitle: '选取照片',
    cancelButtonTitle: '取消',
    takePhotoButtonTitle: '拍照',
    chooseFromLibraryButtonTitle: '从相册中选取',
    cameraPermissionDenied: '相机权限被拒绝',
    unknownError: '未知错误',
  },
  'services.offline.game.scanCheckInOfflineProcessor': {
    notRegisteredGame: '对不起，该用户没在此次比赛中注册！',
  },
  'links.signIn': {
    title: '使用此链接登录？',
    named: '您已登录。此链接将改为以 {{email}} 登录。',
    unnamed: '您已登录。此链接将改为登录另一个账号。',
    cancel: '取消',
    confirm: '登录',
  },
  'screens.base': {
    deactivatedAccount: '您的账号未激活。请联系你的学校管理员！',
    ok: '确认',
  },
};
