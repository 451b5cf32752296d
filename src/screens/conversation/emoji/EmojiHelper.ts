import { emojiPicture } from '@/images/emojiPicture';
import { emojiOneData } from './emojiOneData';

/**
 * One character as the user sees it: with its skin tone, its marks and the characters joined to it. Two letters can be
 * a flag.
 */
const SYMBOL =
  '(?:[\\u{1F1E6}-\\u{1F1FF}]{2}|[^])(?:\\u200D[^]|[\\uFE0E\\uFE0F\\u0300-\\u036F\\u20D0-\\u20FF\\u{1F3FB}-\\u{1F3FF}])*';
const LAST_SYMBOL = new RegExp(`${SYMBOL}$`, 'u');
/** Markup that the user has typed. It is sent unchanged, with the emoji inside its tags. */
const MARKUP = '<object[^>]*>.*?</object>|<span[^>]*>.*?</span>|<(?:object|embed|svg|img|div|span|p|a)[^>]*>';
const PIECES = new RegExp(`${MARKUP}|${SYMBOL}`, 'giu');

const SERVER_PATH = '/spa/lib/emoji2.1.4/emojione/assets/png/';
const SERVER_PICTURE = /^\/spa\/lib\/emoji2.1.4\/emojione\/assets\/png\/([0-9a-f-]+).png$/i;

/** The name of an emoji's picture: its code points without selectors and joiners. */
const codeOf = (emoji: string) =>
  [...emoji]
    .filter(part => part !== '\uFE0F' && part !== '\u200D')
    .map(part => part.codePointAt(0)!.toString(16).padStart(4, '0'))
    .join('-');

const TONE = /-1f3f[b-f]$/;
const codes = new Set(emojiOneData.flatMap(({ emoji }) => emoji.map(({ char }) => codeOf(char))));
const WITHOUT_TONES = /^1f(3c2|3cc|46[a-df]|48f|491|574|6cc)-/;
/** Newer emoji, and some with a skin tone, have no picture on the server. They are sent as characters. */
const hasServerPicture = (code: string) => codes.has(code.replace(TONE, '')) && !WITHOUT_TONES.test(code);

/** A message contains emoji as pictures of the server. The app shows its own copies of them. */
export const EmojiHelper = {
  getImageFromChar: (emoji: string) => emojiPicture(codeOf(emoji)),
  /** The app's picture for the address of an image in a message. It is undefined if the image is no emoji. */
  getImageFromSrc: (src: string) => {
    const [, code] = SERVER_PICTURE.exec(src) ?? [];
    return code ? emojiPicture(code) : undefined;
  },

  convertMessageToSendServerFormat: (text = '') =>
    text.replace(PIECES, piece => {
      const code = codeOf(piece);
      return !hasServerPicture(code)
        ? piece
        : `<img alt="${piece}" class="emojioneemoji" src="${SERVER_PATH}${code}.png">`;
    }),

  withoutLastSymbol: (text: string) => text.replace(LAST_SYMBOL, ''),
};
