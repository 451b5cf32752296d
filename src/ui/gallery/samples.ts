export const LONG = 'Intramural Coed Volleyball Championship, Recreation Center North, Court 12 (Lower Gymnasium)';
export const CHINESE = '校内排球混合锦标赛，北区体育中心十二号场地';
