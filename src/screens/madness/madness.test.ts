import { countdownText } from './bracket/Deadline';
import { championOf, pickOf, slotOf } from './bracket/picks';
import type { MadnessBracket, PickedGame } from './bracket/records';
import { championOf as shownChampion } from './detail/champion';
import { answersOf, EMPTY_FORM } from './signUp/signUp';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const final = {
  id: 7,
  gameLevel: 3,
  isLastMatchup: true,
  memberHasPredicted: true,
  memberPredictWinnerId: 'owls',
  memberPredictTeam1Id: 'owls',
  memberPredictTeam1Name: 'Owls',
  memberPredictTeam1Score: 21,
  team1Id: 'bees',
  team1Name: 'Bees',
  team1Score: '17',
  winnerId: 'bees',
  status: 1,
  selfPrediction1Class: 'incorrect',
} as PickedGame;

const bracket = (own: Partial<MadnessBracket>): MadnessBracket => ({
  playoffsType: 0,
  numOfLevels: 3,
  isEnableEditPredictions: true,
  isViewOthers: false,
  isSchoolAdmin: false,
  knockoutTeamIdList: ['owls'],
  memberBracketName: '',
  showedMemberId: 'm1',
  firstGameStartTime: '',
  timeLeftMilliSeconds: 0,
  winnerRoundGameList: [{ key: 'final', roundName: 'Final', vLevel: 3, gameList: [final] }],
  ...own,
});

test('an open bracket shows the picks as its games, a closed one the real teams with the picks beside them', () => {
  const open = bracket({});
  expect(slotOf(open, final, 1)).toMatchObject({ name: 'Owls', score: 21, hasWon: false });
  expect(pickOf(open, final, 1)).toBeUndefined();

  for (const closed of [bracket({ isEnableEditPredictions: false }), bracket({ isViewOthers: true })]) {
    expect(slotOf(closed, final, 1)).toMatchObject({ name: 'Bees', score: '17', hasWon: true });
    expect(pickOf(closed, final, 1)).toMatchObject({
      name: 'Owls',
      style: [{ color: '#cd0000' }, { textDecorationLine: 'line-through' }],
    });
  }
});

test('the champion is struck out once the final is lost', () => {
  expect(championOf(bracket({}))).toEqual({ name: 'Owls', isOut: false });
  expect(championOf(bracket({ isEnableEditPredictions: false }))).toEqual({ name: 'Owls', isOut: true });
  expect(championOf(bracket({ winnerRoundGameList: [] }))).toEqual({ isOut: false });
  expect(shownChampion('<strike>Owls</strike>')).toEqual({ name: 'Owls', isOut: true });
});

test.each([
  [93_784_000, '1days,2hrs,3mins, 4secs'],
  [42_700, '0days,0hrs,0mins, 42secs'],
  [900, '0days,0hrs,0mins, 0secs'],
  [0, 'Now!'],
])('%i milliseconds read %s', (left, text) => {
  expect(countdownText(left)).toBe(text);
});

test('a sign-up sends the sponsor only what the member agreed to', () => {
  const form = {
    ...EMPTY_FORM,
    bracketName: 'Mine',
    pellomarEmail: 'a@b',
    pellomarFirstName: 'A',
    pellomarLastName: 'B',
  };
  const answers = (own: object, offers = true) =>
    answersOf(
      { ...form, ...own },
      { enableAllowPellomarSendEmailOptInMadnessFeature: offers },
      'screens.madness.default',
    );
  const agreed = { allowPellomarSendEmail: true, acceptTerms1: true, acceptTerms2: true };

  expect(answers({})).toEqual({ bracketName: 'Mine', allowPellomarSendEmail: false });
  expect(answers(agreed)).toMatchObject({ allowPellomarSendEmail: true, pellomarEmail: 'a@b' });
  expect(answers(agreed, false)).toMatchObject({ allowPellomarSendEmail: false, pellomarEmail: '' });
  for (const missing of [{ bracketName: '' }, { acceptTerms2: false }, { pellomarEmail: 'nobody' }]) {
    expect(answers({ ...agreed, ...missing })).toBeUndefined();
  }
});
