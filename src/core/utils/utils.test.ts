import {
  convertCamelCaseKeysToSnakeCase,
  convertCamelCaseKeysToUpperSnakeCase,
  convertSnakeCaseKeysToCamelCase,
  decodeURL,
  getENNumSeqSuffix,
  isEqual,
  isNumeric,
  isVersionNewerThan,
  memberName,
  replaceHttpToFitHttpsInHtml,
  subString,
} from '.';
import { threeWayMerge } from './threeWayMerge';

describe('key converter', () => {
  test.each([
    ['user_id', 'userId', 'user_id'],
    ['UserId', 'userId', 'user_id'],
    ['memberID', 'memberId', 'member_id'],
    ['clientOS', 'clientOs', 'client_os'],
    ['APP_SERVICE_BASE', 'appServiceBase', 'app_service_base'],
    ['HTMLBody', 'htmlBody', 'html_body'],
    ['team1Name', 'team1Name', 'team_1_name'],
    ['team1name', 'team1Name', 'team_1_name'],
    ['v2', 'v2', 'v_2'],
    ['2026-03-09', '20260309', '2026_03_09'],
    ['first name.last-name', 'firstNameLastName', 'first_name_last_name'],
    ['Équipe Été', 'équipeÉté', 'équipe_été'],
  ])('converts the key "%s" to "%s" and "%s"', (key, camel, snake) => {
    expect(convertSnakeCaseKeysToCamelCase({ [key]: 1 })).toEqual({ [camel]: 1 });
    expect(convertCamelCaseKeysToSnakeCase({ [key]: 1 })).toEqual({ [snake]: 1 });
    expect(convertCamelCaseKeysToUpperSnakeCase({ [key]: 1 })).toEqual({ [snake.toUpperCase()]: 1 });
  });

  test('converts the keys in nested lists and records, and no values', () => {
    const day = new Date();
    const reply = { is_done: true, data: [{ team_name: 'a_b', played_on: day, no_one: null }, ['x_y', 3]] };
    expect(convertSnakeCaseKeysToCamelCase(reply)).toEqual({
      isDone: true,
      data: [{ teamName: 'a_b', playedOn: day, noOne: null }, ['x_y', 3]],
    });
    expect(reply.data[0]).toHaveProperty('team_name');
    expect(convertSnakeCaseKeysToCamelCase('not_json')).toBe('not_json');
    expect(convertSnakeCaseKeysToCamelCase({ user_id: 1, userId: 2 })).toEqual({ userId: 2 });
  });
});

describe('threeWayMerge', () => {
  const [five, team, six] = [
    { type: 1, idOrSql: 5 },
    { type: 4, idOrSql: 5 },
    { type: 1, idOrSql: 6 },
  ];
  test.each([
    ['texts', ['a', 'b', 'a', 'new'], ['a', 'b', 'a'], ['a', 'a', 'c'], ['a', 'a', 'new', 'c']],
    ['recipients with the same number', [five], [five], [five, team], [five, team]],
    ['recipients that the user has removed', [five, team, six], [five, team], [five], [five, six]],
    ['an order changed by the user', ['a', 'b', 'c'], ['a', 'b', 'c'], ['d', 'b', 'a', 'c'], ['d', 'b', 'a', 'c']],
    ['a changed order and a new entry', ['a', 'new', 'c'], ['a', 'b', 'c'], ['c', 'b', 'a'], ['c', 'a', 'new']],
    ['an order changed by others', ['b', 'a'], ['a', 'b'], ['a', 'b', 'c'], ['b', 'a', 'c']],
  ])('merges the changes of two people: %s', (_case, newest: unknown[], before: unknown[], after: unknown[], merged) =>
    expect(threeWayMerge(newest, before, after)).toEqual(merged),
  );
});

test.each([
  ['2.3.3', '2.3.3', false],
  ['2.3.10', '2.3.9', true],
  ['2.4', '2.3.9', true],
  ['2.3.0', '2.3', true],
  ['2.3', '2.3.0', false],
  ['', '1.0', false],
  ['1.0', undefined, false],
])('checks whether version %j is newer than %j: %s', (version, other, isNewer) => {
  expect(isVersionNewerThan(version, other)).toBe(isNewer);
});

test.each([
  ['st', [1, 21, 31, 101, '1']],
  ['nd', [2, 22, '2']],
  ['rd', [3, 23]],
  ['th', [0, 4, 10, 11, 12, 13, 20, 30, 111, 112]],
  ['', ['0', '', 'first', '-1']],
])('returns the ordinal ending "%s"', (suffix, numbers) => {
  for (const number of numbers) expect([number, getENNumSeqSuffix(number)]).toEqual([number, suffix]);
});

test('shortens texts, decodes URLs, and replaces http by https', () => {
  expect([subString('player', 0, 3, true), subString('player', 0, 3), subString('ace', 0, 3, true)]).toEqual([
    'pla...',
    'pla',
    'ace',
  ]);
  expect([subString('🏐🏐🏐🏐', 0, 3, true), subString('🏐🏐🏐', 0, 3, true)]).toEqual(['🏐🏐🏐...', '🏐🏐🏐']);
  expect([decodeURL('a%20b%2F'), decodeURL('100%')]).toEqual(['a b/', '100%']);
  expect(replaceHttpToFitHttpsInHtml(`<a href="http://a">http://b</a><img src='http://c'>`)).toBe(
    `<a href="https://a">http://b</a><img src='https://c'>`,
  );
});

test.each([
  ['Kaya', 'Lee', 'Kaya Lee'],
  ['Kaya', null, 'Kaya'],
  [undefined, 'Lee', 'Lee'],
  ['', null, ''],
])('joins the first name %j and the last name %j to %j', (firstName, lastName, name) =>
  expect(memberName({ firstName, lastName })).toBe(name),
);

test('accepts a value as numeric only if all of it is a number', () => {
  expect(['12', 3.5, '-1'].every(isNumeric)).toBe(true);
  expect(['12px', '', ' ', null, undefined, 'NaN', Number.POSITIVE_INFINITY].some(isNumeric)).toBe(false);
});

test('compares values by their content', () => {
  expect(isEqual({ a: [1, { b: null }] }, { a: [1, { b: null }] })).toBe(true);
  expect(isEqual(new Date(5), new Date(5))).toBe(true);
  for (const [one, other] of [
    [{ a: undefined }, { b: undefined }],
    [{ a: 1 }, { a: 1, b: 2 }],
    [[], {}],
    [null, {}],
    [1, '1'],
  ]) {
    expect(isEqual(one, other)).toBe(false);
  }
});
