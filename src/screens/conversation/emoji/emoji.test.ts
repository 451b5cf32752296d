import { EmojiHelper } from './EmojiHelper';
import { emojiOneData } from './emojiOneData';

const { convertMessageToSendServerFormat: send, getImageFromChar, getImageFromSrc, withoutLastSymbol } = EmojiHelper;
const PATH = '/spa/lib/emoji2.1.4/emojione/assets/png/';
const image = (emoji: string, code: string) => `<img alt="${emoji}" class="emojioneemoji" src="${PATH}${code}.png">`;

test.each([
  ['Hi 😀', `Hi ${image('😀', '1f600')}`],
  ['', ''],
  [undefined, ''],
  ['10:30 #1 a < b', '10:30 #1 a < b'],
  ['👍🏽🇺🇸', image('👍🏽', '1f44d-1f3fd') + image('🇺🇸', '1f1fa-1f1f8')],
  ['#️⃣👨‍👩‍👧❤️', image('#️⃣', '0023-20e3') + image('👨‍👩‍👧', '1f468-1f469-1f467') + image('❤️', '2764')],
  ['👩‍🚀🤣', '👩‍🚀🤣'],
  ['🏂🏽👯🏿👯', `🏂🏽👯🏿${image('👯', '1f46f')}`],
  ['<a title="😀">😀</a>', `<a title="😀">${image('😀', '1f600')}</a>`],
  ['<span>😀</span>', '<span>😀</span>'],
  ['<span>\n😀</span>', `<span>\n${image('😀', '1f600')}</span>`],
])('converts the emoji of a sent message to pictures (row index %#)', (text, sent) => expect(send(text)).toBe(sent));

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
