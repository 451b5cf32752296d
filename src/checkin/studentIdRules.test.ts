import { AppConfig } from '@/core/AppConfig';
import {
  getTracksFromData,
  isCardReadable,
  isCutOff,
  type RuleDetails,
  readMemberCode,
  studentIdInCode,
  studentIdOnCard,
} from './studentIdRules';

const CARD = '%AB12^CD?;345=67?+8?';

test.each([
  [CARD, ['%AB12^CD?', ';345=67?', '+8?']],
  ['%A?%B?', ['%A?%B?', '', '']],
  [';12=34?', [';12=34?', '', '']],
  ['%A?;1?+2?;3?', ['%A?', ';1?', '+2?;3?']],
])('splits the card data %s into tracks', (data, tracks) => expect(getTracksFromData(data)).toEqual(tracks));

test.each([
  [CARD, false],
  [`\u0002READ:${CARD}`, false],
  ['CD?;345=67?', true],
  ['?+8?', true],
  ['70001', false],
])('checks whether the beginning of the card data %j is missing: %s', (data, isCut) =>
  expect(isCutOff(data)).toBe(isCut),
);

// Start kind: 0 position, 1 character, 2 special character; end kind: 0 length, 1 character, 2 special character.
test.each<[title: string, number, number, RuleDetails, string, boolean]>([
  ['a position and a length', 0, 0, { start: '10', length: '3' }, '345', true],
  ['a position from the end', 0, 0, { start: '6', length: '2', fromEnd: '1' }, '67', true],
  ['the text between two characters', 1, 1, { theChar: ';', endOnChar: '=' }, '345', true],
  ['the text from a position to a character', 0, 1, { start: '10', endOnChar: '=' }, '345', true],
  ['a length after a character', 1, 0, { theChar: '=', fromCharLength: '2' }, '67', true],
  ['a length after the first "?"', 1, 0, { theChar: '?', fromCharLength: '1' }, ';', true],
  ['a length after the last "?"', 1, 0, { theChar: '?', fromCharLength: '1', fromEnd: '1' }, '', false],
  ['the text between any two special characters', 2, 2, {}, 'AB12', true],
  ['a card that ends too early', 0, 0, { start: '18', length: '5' }, '8?', false],
  ['a start character that is not on the card', 1, 0, { theChar: 'X', fromCharLength: '1' }, CARD, false],
  ['an end character that is not on the card', 1, 1, { theChar: ';', endOnChar: '#' }, CARD, false],
  ['a start of two characters', 1, 1, { theChar: 'AB', endOnChar: '=' }, CARD, false],
  ['a part of track 2', 1, 1, { fromTrack: '2', fromTrackStartFromChar: ';', fromTrackEndOnChar: '=' }, '345', true],
  ['a part of track 3', 0, 0, { fromTrack: '3', fromTrackStart: '1', fromTrackLength: '1' }, '8', true],
  ['position 0 from the end', 0, 0, { start: '0', length: '2', fromEnd: '1' }, '', true],
  ['an end without a start', 0, 1, { endOnChar: '1' }, '%AB', true],
  ['a position without a length', 0, 0, { start: '3' }, '', true],
])(
  'applies the school’s rule for the student ID on a card: %s',
  (_case, swipeCardRuleType, swipeCardRuleEndType, swipeCardRuleDetails, id, isReadable) => {
    const rule = { swipeCardRuleType, swipeCardRuleEndType, swipeCardRuleDetails };
    expect([studentIdOnCard(CARD, rule), isCardReadable(CARD, rule)]).toEqual([id, isReadable]);
  },
);

test("reads a scanned code as a whole, even if the rule names a card's track", () => {
  const details = { theChar: ':', fromTrack: '2' };
  const rule = { scanCodeRuleType: 1, scanCodeRuleEndType: 2, scanCodeRuleDetails: details };
  expect(studentIdInCode('ID:00123;X', rule)).toBe('00123');
  expect(studentIdInCode('ID:00123;X', { scanCodeRuleType: 1 })).toBe('ID:00123;X');
});

test.each([
  ['{"buildFrom":"a.test","id":"m1"}', 'm1'],
  ['{"buildFrom":"https://A.test/","id":"m1"}', 'm1'],
  ['{"buildFrom":"www.a.test","id":"m1"}', 'm1'],
  ['{"buildFrom":"b.test","id":"m1"}', 'm1'],
  ['{"buildFrom":"a.test:8443","id":"m1"}', 'm1'],
  ['{"buildFrom":"test","id":"m1"}', undefined],
  ['{"buildFrom":"w.a.test","id":"m1"}', undefined],
  ['{"buildFrom":"","id":"m1"}', undefined],
  ['{"buildFrom":"c.test","id":"m1"}', undefined],
  ['{"id":"m1"}', undefined],
  ['null', undefined],
  ['70001', undefined],
  ['not JSON', undefined],
])('finds the member, if any, in the scanned code %s', (code, id) => {
  Object.assign(AppConfig, { SITE_BASE: 'https://www.a.test', MEMBER_QR_HOSTS: 'b.test' });
  expect(readMemberCode(code).id).toBe(id);
});
