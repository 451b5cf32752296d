import { CODES } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import type { PaymentNavObj } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import type { SID_STATE } from '@/core/sidRequest';
import type { ExecutedAction, Slice, SliceState } from '@/core/store/slice';
import { t } from '@/i18n';
import { SignUpPage } from '../shared/signUp/SignUpPage';

/** What creating a team and joining one have in common: a quiz may come first. */
export abstract class TeamFormPage<
  PageSlice extends Slice<SliceState & typeof SID_STATE>,
> extends SignUpPage<PageSlice> {
  protected abstract readonly table: 'screens.league.createTeam' | 'screens.team.joinTeam';
  /** The page of what the form is about. */
  protected abstract readonly home: { routeName: PaymentNavObj['routeName'] & string; id: string };

  protected openHome(news?: { sidRequest: true }) {
    NavigationService.navigateToPage(this.home.routeName, { id: this.home.id, needReset: true, ...news });
  }

  private get needsQuiz(): boolean {
    return this.progress('getVM')?.error?.code === CODES.NEED_PASS_QUIZ;
  }

  /** The quiz leads back here, with its result. */
  private openQuiz = () => {
    const { quizResultId, skipQuiz, needReset, ...redirectParam } = this.navParams;
    const { leagueId = '', teamId = '' } = redirectParam;
    const target = { targetRouterName: this.routeName, redirectParam };
    NavigationService.navigateToPage(Routes.app.takeQuiz, { leagueId, teamId, ...target, needReset: true });
  };

  protected readonly handleLoadError = ({ error }: ExecutedAction) => {
    if (error?.code !== CODES.NEED_PASS_QUIZ) return;
    const ok = { text: t(`${this.table}.ok`), onPress: this.openQuiz };
    showAlert('', t(`${this.table}.youNeedPassQuizFirst`), [ok]);
  };

  /** A quiz that comes first is no failure: the page waits under the notice. */
  protected get loading() {
    return this.needsQuiz || this.progress('getVM');
  }
}
