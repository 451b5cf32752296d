/** The browser fetches each picture when it is shown. Nearly two thousand pictures would make the bundle too large. */
export const emojiPicture = (code: string) => ({ uri: `/emojione/${code}.png` });
