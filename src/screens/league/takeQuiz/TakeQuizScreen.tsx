import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import type { AfterQuiz } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Body, Button, Content, Footer, Text } from '@/ui/kit';
import { takeQuiz } from './actions';
import { IntroPage } from './IntroPage';
import { QuestionPage } from './QuestionPage';
import { type Answers, answeredQuiz, type QuizInVO, type QuizVm, type SubmitQuizResponse, skippedQuiz } from './quiz';
import { ResultPage } from './ResultPage';

const { app } = Routes;
const { actions } = takeQuiz;
const TEXTS = 'screens.league.takeQuiz';

const INTRO = 0;
const RESULT = -1;

interface State {
  /** The number of the question, counted from 1, or `INTRO` or `RESULT`. */
  page: number;
  answers: Answers;
}

/** The quiz that a league's players must pass. */
class TakeQuiz extends AuthorizedScreen<typeof takeQuiz, object, State> {
  readonly routeName = app.takeQuiz;
  state: State = { page: INTRO, answers: {} };

  actionHandlers = createHandlers(takeQuiz, {
    submitQuiz: {
      done: () => this.setState({ page: RESULT }),
      error: this.showMessage,
    },
  });

  componentDidMount() {
    super.componentDidMount();
    if (!this.hasAccess()) return;
    const { leagueId, teamId = '' } = this.navParams;
    this.dispatch(actions.loadScreenViewAsync(leagueId || teamId, leagueId ? ENTITY_TYPE.LEAGUE : ENTITY_TYPE.TEAM));
  }

  load = () => this.dispatch(actions.getVMAsync(this.navParams.leagueId, this.navParams.teamId));
  private submit = (quiz: QuizInVO) =>
    this.dispatch(actions.submitQuizAsync(this.navParams.leagueId, this.navParams.teamId, quiz));

  private turn = (by: 1 | -1) => this.setState(({ page }) => ({ page: page + by }));
  private startAgain = (page: number) => this.setState({ page, answers: {} });

  private openTargetPage = ({ quizResultId, isSkipQuiz }: SubmitQuizResponse) => {
    const { targetRouterName, redirectParam } = this.navParams;
    const target = targetRouterName || app.league.self;
    const result: AfterQuiz = { quizResultId, skipQuiz: isSkipQuiz };
    const params = { ...redirectParam, ...result };
    if (!targetRouterName || !redirectParam?.needReset)
      NavigationService.replacePage(this.props.route?.key, target, params);
    else NavigationService.navigateByAction(NavigationAction.RESET, target, params);
  };

  private get title(): string {
    const { targetRouterName } = this.navParams;
    if (targetRouterName === app.createTeam) return `${t(`${TEXTS}.passQuiz`)} ${t(`${TEXTS}.createTeam`)}`;
    if (targetRouterName === app.joinTeam) return `${t(`${TEXTS}.passQuiz`)} ${t(`${TEXTS}.joinTeam`)}`;
    return t(`${TEXTS}.takeQuiz`);
  }

  private renderPage(quiz: QuizVm, result: SubmitQuizResponse | null) {
    const { page, answers } = this.state;
    if (page === RESULT) {
      return <ResultPage quiz={quiz} result={result!} answers={answers} onReread={() => this.startAgain(INTRO)} />;
    }
    const questions = Object.values(quiz.questions);
    const question = questions[page - 1];
    if (!question) return <IntroPage quiz={quiz} />;
    return (
      <QuestionPage
        question={question}
        number={page}
        total={questions.length}
        chosen={answers[question.id]}
        onChoose={({ id }) => this.setState({ answers: { ...answers, [question.id]: id } })}
      />
    );
  }

  private renderButtons(quiz: QuizVm, result: SubmitQuizResponse | null) {
    const { page, answers } = this.state;
    const isLoading = this.progress('submitQuiz')?.isExecuting;
    if (page > INTRO) {
      const isLast = page === Object.keys(quiz.questions).length;
      return (
        <>
          {page > 1 && (
            <Button full danger onPress={() => this.turn(-1)}>
              {t(`${TEXTS}.previous`)}
            </Button>
          )}
          <LoadingButton
            full
            warning
            isLoading={isLoading}
            onPress={() => (isLast ? this.submit(answeredQuiz(quiz, answers)) : this.turn(1))}
          >
            {t(isLast ? `${TEXTS}.submitAnswers` : `${TEXTS}.next`)}
          </LoadingButton>
        </>
      );
    }
    const isPassed = page === RESULT && result!.isPassed;
    const isFailed = page === RESULT && !isPassed;
    return (
      <>
        {quiz.showSkipButton && !isPassed && (
          <LoadingButton
            full
            primary={!isFailed}
            warning={isFailed}
            isLoading={isLoading}
            onPress={() => this.submit(skippedQuiz(quiz))}
          >
            <Text center numberOfLines={2} style={{ flexShrink: 1, fontSize: 14 }}>
              {t(`${TEXTS}.adminSkipQuiz`)}
            </Text>
          </LoadingButton>
        )}
        {isPassed ? (
          <Button full primary onPress={() => this.openTargetPage(result!)}>
            {t(`${TEXTS}.continue`)}
          </Button>
        ) : (
          <Button full primary={isFailed} warning={!isFailed} onPress={() => this.startAgain(1)}>
            {t(isFailed ? `${TEXTS}.reTakeQuiz` : `${TEXTS}.beginQuiz`)}
          </Button>
        )}
      </>
    );
  }

  render() {
    const { viewModel: quiz, submitQuizResponse: result } = this.props.localState;
    return (
      <ScreenFrame
        title={this.title}
        onBack={this.goBack}
        loading={this.progress('getVM')}
        onRetry={this.load}
        footer={
          quiz && (
            <>
              <AdsUnit />
              <Footer withPadding>
                <Body>{this.renderButtons(quiz, result)}</Body>
              </Footer>
            </>
          )
        }
      >
        {quiz && (
          <Content key={this.state.page} grayBg contentContainerStyle={{ padding: 12, gap: 12 }}>
            {this.renderPage(quiz, result)}
          </Content>
        )}
      </ScreenFrame>
    );
  }
}

export const TakeQuizScreen = connectScreen(takeQuiz, TakeQuiz);
