import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Linking, StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { convertCamelCaseKeysToSnakeCase, convertSnakeCaseKeysToCamelCase } from '@/core/utils';
import { Icon, Radio } from '@/ui/kit';
import { answeredQuiz, playerAddress, type QuizVm, rightAnswerOf, videoParts } from './quiz';
import { TakeQuizScreen } from './TakeQuizScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const question = (number: number) => ({
  id: `5a1dB-${number}`,
  text: `Question ${number}`,
  answers: { 1: { id: `${number}n`, text: 'No' }, 0: { id: `${number}y`, text: 'Yes' } },
});
const quizOf = (count: number): QuizVm => ({
  id: 'quiz',
  name: 'Rules',
  questions: Object.fromEntries(
    Array.from({ length: count }, (_, index) => [String(count - 1 - index), question(count - index)]),
  ),
});

test('sends the IDs of questions unchanged, and finds them in the reply', () => {
  const sent = convertCamelCaseKeysToSnakeCase(answeredQuiz(quizOf(11), { '5a1dB-11': '11y' }));
  expect(Object.entries(JSON.parse(JSON.stringify(sent.question_result)))).toEqual([
    ...Array.from({ length: 10 }, (_, index) => [`5a1dB-${index + 1}`, '-1']),
    ['5a1dB-11', '11y'],
  ]);
  const reply = convertSnakeCaseKeysToCamelCase({ right_answers: { '5a1dB-1': '1n', '5a1dB-11': '11y' } });
  expect([1, 2, 11].map(number => rightAnswerOf(reply, question(number)))).toEqual(['1n', undefined, '11y']);
});

test.each([
  ['an iframe', '<iframe width="5" src="http://a.test/v?x=1&amp;y=2"></iframe>', 'https://a.test/v?x=1&y=2'],
  ['a video element', `<div><video controls><source src='//a.test/v.mp4'></video></div>`, 'https://a.test/v.mp4'],
  ['a text with a link', '<p>Watch <a href="https://a.test">this</a></p>', undefined],
  ['missing HTML', null, undefined],
])('finds a video’s address, if any, in %s', (_case, markup, address) => expect(playerAddress(markup)).toBe(address));

test('splits HTML into its videos, and the texts and pictures around them', () => {
  const first = '<iframe src="https://a.test/1"></iframe>';
  const second = '<video controls>\n<source src="b.mp4"><source src="b.webm">No video</video>';
  // Such a wrapper reserves room for its player.
  const wrapper = '<div style="padding-top: 56%">\n<div>';
  const markup = `<p>Watch <b>both</b>, 5 < 6:</p>${wrapper}${first}&nbsp;</div></div>
    <style>.video > * { top: 0 }</style><p class="video">${second}<img src="c.png"></p>`;
  expect(videoParts(markup)).toEqual(['<p>Watch <b>both</b>, 5 < 6:</p>', first, second, '<img src="c.png"></p>']);
  expect(videoParts('')).toEqual([]);
});

const RESULT = { quizResultId: 5, isSkipQuiz: false, correctQuestionNum: 1, totalQuestionNum: 2 };

function open(navParams: object, quiz = quizOf(2)) {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => onSuccess?.(quiz));
  const post = jest
    .spyOn(ApiService, 'post')
    .mockReset()
    .mockImplementation(() => {});
  render(
    <Provider store={store}>
      <TakeQuizScreen route={{ key: 'quiz', params: { navParams } }} />
    </Provider>,
  );
  const submit = () => post.mock.calls.filter(([path]) => path.startsWith('/me/submitquiz')).at(-1)!;
  return {
    submit,
    succeed: (verdict: object) => act(() => submit()[2]?.({ ...RESULT, ...verdict })),
    fail: () => act(() => submit()[3]?.({ code: 1, message: 'No' })),
  };
}
const press = (text: string) => fireEvent.press(screen.getByText(text));

test('keeps the answers after a failed request, and clears them when a failed quiz is taken again', () => {
  const server = open({ leagueId: 'l1', teamId: '' });
  press('Begin Quiz');
  expect(screen.queryByText('Previous')).toBeNull();
  press('Yes');
  expect(screen.UNSAFE_getAllByType(Radio).map(({ props }) => props.selected)).toEqual([true, false]);
  press('Next');
  press('No');
  press('Submit Answers');
  expect(server.submit()[0]).toBe('/me/submitquiz?league=l1&team=');
  server.fail();
  press('Previous');
  press('No');
  press('Next');
  press('Submit Answers');
  expect(server.submit()[1]).toEqual({
    quizId: 'quiz',
    isSkipQuiz: false,
    questionResult: { '5a1dB-1': '1n', '5a1dB-2': '2n' },
  });

  server.succeed({ isPassed: false, correctQuestionNum: 0, minCorrectQuestionNum: 1 });
  expect(screen.root).toHaveTextContent(/Result of RulesYou answered 0 of 2 correct, .* need 1 of 2 correct/);
  expect(screen.queryByText('Show Correct Answers')).toBeNull();
  press('Re-take Quiz');
  screen.getByText('Question 1');
  expect(screen.queryByRole('radio', { checked: true })).toBeNull();
});

test('marks the right answer to each question if the member may see them', () => {
  const server = open({ leagueId: 'l1' });
  press('Begin Quiz');
  press('No');
  press('Next');
  press('No');
  press('Submit Answers');
  server.succeed({ isPassed: true, showCorrectAnswer: true, rightAnswers: { '5a1dB-1': '1y', '5a1dB-2': '2n' } });
  expect(screen.root).toHaveTextContent(/You answered 1 of 2 correct!/);
  press('Show Correct Answers');
  const isCrossedOut = (text: string) =>
    screen.getAllByText(text).map(({ props }) => StyleSheet.flatten(props.style).textDecorationLine === 'line-through');
  expect([isCrossedOut('Yes'), isCrossedOut('No')]).toEqual([
    [false, true],
    [true, false],
  ]);
  const marks = screen.UNSAFE_getAllByType(Icon).map(({ props }) => props.name);
  expect(marks.filter(name => ['checkmark', 'close'].includes(name))).toEqual(['close', 'checkmark']);
});

test('shows the instructions and the rules before the quiz, and opens the chosen document', () => {
  const openDocument = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const rules = ['handball', 'soccer'].map(sport => ({ name: `Rules of ${sport}`, url: `https://a.test/${sport}` }));
  open({ leagueId: 'l1' }, { ...quizOf(2), instruction: 'Take your time.', rules });
  expect(screen.root).toHaveTextContent(
    /RulesInstructions:Take your time\.Before taking .*:Rules of handballRules of soccer/,
  );
  press('Rules of soccer');
  expect(openDocument).toHaveBeenLastCalledWith('https://a.test/soccer');
});

test('lets staff skip the quiz', () => {
  const server = open({ leagueId: 'l1', teamId: 't1' }, { ...quizOf(2), showSkipButton: true });
  expect(jest.mocked(ApiService.get).mock.lastCall![0]).toBe('/me/views/takequiz?league=l1&team=t1');
  press('Admin Only: Skip Quiz');
  const skipped = { quizId: 'quiz', isSkipQuiz: true, questionResult: {} };
  expect(server.submit().slice(0, 2)).toEqual(['/me/submitquiz?league=l1&team=t1', skipped]);
});

test.each([
  [
    'the form to create a team',
    'Pass below quiz to create a team',
    { targetRouterName: 'APP_LEAGUE_CREATE_TEAM', redirectParam: { leagueId: 'l1' } },
    'replacePage',
    ['quiz', 'APP_LEAGUE_CREATE_TEAM', { leagueId: 'l1', quizResultId: 5, skipQuiz: false }],
  ],
  [
    'the team’s page',
    'Take Quiz',
    { targetRouterName: 'APP_TEAM', redirectParam: { id: 't1', needReset: true } },
    'navigateByAction',
    ['reset', 'APP_TEAM', { id: 't1', needReset: true, quizResultId: 5, skipQuiz: false }],
  ],
  [
    'the league’s page by default',
    'Take Quiz',
    { targetRouterName: '', redirectParam: { id: 'l1' } },
    'replacePage',
    ['quiz', 'APP_LEAGUE', { id: 'l1', quizResultId: 5, skipQuiz: false }],
  ],
] as const)('opens %s after the quiz is passed', (_case, title, navParams, way, target) => {
  const navigate = jest.spyOn(NavigationService, way).mockImplementation(() => {});
  const server = open({ leagueId: 'l1', ...navParams });
  expect(screen.getByText(title)).toBeOnTheScreen();
  press('Begin Quiz');
  press('Next');
  press('Submit Answers');
  server.succeed({ isPassed: true });
  press('Continue...');
  expect(navigate).toHaveBeenLastCalledWith(...target);
});
