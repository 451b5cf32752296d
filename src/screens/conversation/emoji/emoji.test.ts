import { EmojiHelper } from './EmojiHelper';
import { emojiOneData } from './emojiOneData';

const { convertMessageToSendServerFormat: send, getImageFromChar, getImageFromSrc, withoutLastSymbol } = EmojiHelper;
const PATH = '/spa/lib/emoji2.1.4/emojione/assets/png/';
const image = (emoji: string, code: string) => `<img alt="${emoji}" class="emojioneemoji" src="${PATH}${code}.png">`;

test.each([
  ['a text with an emoji', 'Hi 😀', `Hi ${image('😀', '1f600')}`],
  ['an empty text', '', ''],
  ['no text', undefined, ''],
  ['digits and signs', '10:30 #1 a < b', '10:30 #1 a < b'],
  ['a skin tone and a flag', '👍🏽🇺🇸', image('👍🏽', '1f44d-1f3fd') + image('🇺🇸', '1f1fa-1f1f8')],
  [
    'emoji of several characters',
    '#️⃣👨‍👩‍👧❤️',
    image('#️⃣', '0023-20e3') + image('👨‍👩‍👧', '1f468-1f469-1f467') + image('❤️', '2764'),
  ],
  ['emoji without a picture', '👩‍🚀🤣', '👩‍🚀🤣'],
  ['skin tones without a picture', '🏂🏽👯🏿👯', `🏂🏽👯🏿${image('👯', '1f46f')}`],
  ['an emoji in a tag and one after it', '<a title="😀">😀</a>', `<a title="😀">${image('😀', '1f600')}</a>`],
  ['a span, which stays unchanged', '<span>😀</span>', '<span>😀</span>'],
  ['a span with a line break', '<span>\n😀</span>', `<span>\n${image('😀', '1f600')}</span>`],
])('converts the emoji of a message for the server: %s', (_case, text, sent) => expect(send(text)).toBe(sent));

test('finds the picture of a received emoji, and of no other image', () => {
  expect(getImageFromSrc(`${PATH}1f600.png`)).toBe(getImageFromChar('😀'));
  expect(getImageFromSrc(`${PATH.toUpperCase()}1f600.png`)).toBeTruthy();
  for (const src of [`${PATH}1F600.png`, `https://demo.test${PATH}1f600.png`, '/Images/NoImage.png', ''])
    expect(getImageFromSrc(src)).toBeUndefined();
});

test.each([
  ['Go👍🏽', 'Go'],
  ['🇬🇧🇺🇸', '🇬🇧'],
  ['1#️⃣', '1'],
  ['👨‍👩‍👧', ''],
  ['a\n', 'a'],
  ['', ''],
])('deletes only the last symbol of %j', (text, rest) => expect(withoutLastSymbol(text)).toBe(rest));

test('has a picture for every emoji of the keyboard', () => {
  const emoji = emojiOneData.flatMap(category => [category.icon, ...category.emoji.map(({ char }) => char)]);
  expect(emoji.filter(char => !getImageFromChar(char))).toEqual([]);
  expect(emojiOneData.map(category => category.emoji.length)).toEqual([204, 147, 67, 57, 115, 178, 269, 255]);
});
