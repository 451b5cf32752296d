/*
 * Checks how the text functions fill placeholders, choose a language and format money, and then
 * compares the complete English and Chinese tables with each other. The chosen language is kept in
 * the imported module, so it is set back to English after each test.
 */
import { en } from './en';
import { currency, setLanguage, t, tEnglish } from './index';
import { zh } from './zh';

/**
 * Calls the loader of each area and flattens its tables into pairs such as
 * "screens.sport.views.home.Season" and "Season".
 */
const texts = (areas: Record<string, () => Record<string, Record<string, string>>>) =>
  Object.values(areas)
    .flatMap(area => Object.entries(area()))
    .flatMap(([path, table]) => Object.entries(table).map(([name, text]) => [`${path}.${name}`, text] as const));
/**
 * Distinct and sorted, so a translation may repeat or reorder its placeholders.
 */
const placeholders = (text: string) => [...new Set(text.match(/{{\w+}}/g))].sort().join();

afterEach(() => setLanguage('en'));

test('fills every placeholder once, even if a value contains braces', () => {
  expect(t('screens.league.takeQuiz.notPassQuizTIp', { totalNum: 10 }).match(/10/g)).toHaveLength(2);
  // In a replacement string, "$&" would insert the matched text. Here it has to arrive unchanged.
  expect(t('screens.member.teams.youNeedPay', { amount: '$& {{amount}}' })).toBe(
    'You must pay $& {{amount}} for this team.',
  );
  expect(t('screens.components.activityFeed.commentsCount', { count: 1, suffix: '' })).toBe('1 Comment');
});

test('shows Chinese texts on Chinese devices, or English ones if they are missing', () => {
  setLanguage('zh');
  expect(t('common.common.Home')).toBe('首页');
  expect(t('app.disconnectedAlertTitle')).toBe('Disconnected');
  expect(t('screens.league.scanCheckInSportEvent.CheckInSuccess', { name: '{{x}}' })).toBe(
    '{{x}} has been checked in!',
  );
  expect(t('screens.game.liveView.sequencePrefix')).toBe('第 ');
  expect([t('screens.registerDetail.none'), tEnglish('screens.registerDetail.none')]).toEqual(['无', 'None']);
  expect(currency(1234.5)).toBe('1,234.50美元');
  setLanguage('fr');
  expect(t('screens.game.liveView.sequencePrefix')).toBe('');
  expect(currency(12)).toBe('$12.00');
});

test('has the same texts and placeholders in both languages', () => {
  const chinese = new Map(texts(zh));
  const english = new Map(texts(en));
  const onlyOne = ['commentsCount', 'someParticipants', 'emailSuccess'];
  const differing = [...english].filter(([key, text]) => {
    // A missing translation is skipped here, because the checks of the keys below deal with it.
    const twin = chinese.get(key);
    return twin !== undefined && placeholders(twin) !== placeholders(text) && !onlyOne.includes(key.split('.').pop()!);
  });
  expect(differing).toEqual([]);
  expect([...chinese.keys()].filter(key => !english.has(key))).toEqual([]);
  const onlyEnglish =
    /^app\.|^screens\.league\.scanCheckInSportEvent\.|\.(userNameInValidMessage|myBarcode|UnpaidTeams)$/;
  expect([...english.keys()].filter(key => !chinese.has(key) && !onlyEnglish.test(key))).toEqual([]);
  expect(english.size).toBeGreaterThanOrEqual(2905);
});
