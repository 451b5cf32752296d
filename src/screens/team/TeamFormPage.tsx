import { CODES } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import type { AfterQuiz, AfterSignUp, RouteWith } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import type { SID_STATE } from '@/core/sidRequest';
import type { ExecutedAction, Slice, SliceState } from '@/core/store/slice';
import { t } from '@/i18n';
import { SignUpPage } from '../shared/signUp/SignUpPage';

/** The common part of creating a team and joining one: the league may require a quiz first. */
export abstract class TeamFormPage<
  PageSlice extends Slice<SliceState & typeof SID_STATE>,
> extends SignUpPage<PageSlice> {
  abstract readonly routeName: RouteWith<AfterQuiz>;
  protected abstract readonly table: 'screens.league.createTeam' | 'screens.team.joinTeam';

  protected openTeam(id: string, afterSignUp?: AfterSignUp) {
    const params = { id, needReset: true, ...afterSignUp };
    NavigationService.passTeamPageGate(() =>
      NavigationService.replacePage(this.props.route?.key, Routes.app.team.self, params),
    );
  }

  private get needsQuiz(): boolean {
    return this.progress('getVM')?.error?.code === CODES.NEED_PASS_QUIZ;
  }

  /** Replaces the form with the quiz, which opens the form again after it is passed. Back leads to the page before. */
  private openQuiz = () => {
    const { quizResultId, skipQuiz, needReset, ...redirectParam } = this.navParams;
    const { leagueId = '', teamId = '' } = redirectParam;
    NavigationService.replacePage(this.props.route?.key, Routes.app.takeQuiz, {
      leagueId,
      teamId,
      targetRouterName: this.routeName,
      redirectParam,
      needReset,
    });
  };

  protected readonly handleLoadError = ({ error }: ExecutedAction) => {
    if (error?.code !== CODES.NEED_PASS_QUIZ) return;
    const ok = { text: t(`${this.table}.ok`), onPress: this.openQuiz };
    showAlert('', t(`${this.table}.youNeedPassQuizFirst`), [ok]);
  };

  /** If a quiz is required, the page shows that it is loading, not an error. The notice is above it. */
  protected get loading() {
    return this.needsQuiz || this.progress('getVM');
  }
}
