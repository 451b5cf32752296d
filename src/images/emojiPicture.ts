const pictures = require.context('../../public/emojione', false, /\.png$/);
const names = new Set(pictures.keys());

/** The picture of an emoji by its code, such as "1f600". Undefined if there is none. */
export const emojiPicture = (code: string): number | undefined =>
  names.has(`./${code}.png`) ? pictures(`./${code}.png`) : undefined;
