/** The browser fetches a picture when it shows it; nearly two thousand of them would weigh on the code. */
export const emojiPicture = (code: string) => ({ uri: `/emojione/${code}.png` });
