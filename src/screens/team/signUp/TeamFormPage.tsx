import { CODES } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { displayMessage } from '@/core/screens/errors';
import { closeSIDModal, isSidRefusal, openSIDModal, type SID_STATE, type SidSetting } from '@/core/sidRequest';
import type { AppThunk, ExecutedAction, SliceState } from '@/core/store/slice';
import { t } from '@/i18n';
import { SIDErrorModal } from '@/ui/components/sid/SIDErrorModal';
import type { MakePaymentNavParams, PaymentNavObj } from '../../me/makePayment/MakePaymentScreen';
import type { SignUpTable } from './texts';

const { app } = Routes;

/**
 * What the ways into a league have in common: a quiz may come first, a fee may be due, and the student ID may be
 * refused.
 */
export abstract class TeamFormPage<State extends SliceState & typeof SID_STATE> extends AuthorizedScreen<State> {
  protected abstract readonly table: SignUpTable;
  protected abstract readonly schoolId: string;
  /** The page of what the form is about. */
  protected abstract readonly home: { routeName: PaymentNavObj['routeName'] & string; id: string };
  protected abstract readonly sendSidRequest: (schoolId: string, scope: unknown, value: string) => AppThunk;
  protected abstract paymentTarget(url: string): PaymentNavObj;

  protected readonly openHome = (news?: { sidRequest: true }) =>
    NavigationService.navigateToPage(this.home.routeName, { id: this.home.id, needReset: true, ...news });

  /** The quiz leads back here, with its result. */
  private openQuiz = () => {
    const { quizResultId, skipQuiz, needReset, ...redirectParam } = this.navParams;
    const { leagueId = '', teamId = '' } = redirectParam;
    const target = { targetRouterName: this.routeName, redirectParam };
    NavigationService.navigateToPage(app.takeQuiz, { leagueId, teamId, ...target, needReset: true });
  };

  protected readonly handleLoadError = ({ error }: ExecutedAction) => {
    if (error?.code !== CODES.NEED_PASS_QUIZ) return;
    const ok = { text: t(`${this.table}.ok`), onPress: this.openQuiz };
    showAlert('', t(`${this.table}.youNeedPassQuizFirst`), [ok]);
  };

  /** A quiz that comes first is no failure: the page waits under the notice. */
  protected get loading() {
    const load = this.progress('getVM');
    return load?.error?.code === CODES.NEED_PASS_QUIZ || load;
  }

  protected readonly handleRefusal = ({ error }: ExecutedAction) => {
    if (error?.code === CODES.REQUIRE_PAYMENT) this.openPayment(error.data);
    else if (error && isSidRefusal(error)) this.dispatch(openSIDModal(this.props.visit.slice.key, error));
    else displayMessage(error);
  };

  protected readonly sidRequestHandler = {
    done: () => this.openHome({ sidRequest: true }),
    error: ({ error }: ExecutedAction) => displayMessage(error),
  };

  /** What the server has asked a fee for stands already: from then on it is paid for, not sent again. */
  protected sendOnce(operation: string, send: () => void): void {
    const refusal = this.progress(operation)?.error;
    if (refusal?.code === CODES.REQUIRE_PAYMENT) this.openPayment(refusal.data);
    else send();
  }

  private openPayment(url: string): void {
    const target = this.paymentTarget(url);
    const params: MakePaymentNavParams = {
      url,
      networkId: this.schoolId,
      successNavObj: target,
      failNavObj: target,
    };
    NavigationService.navigateToPage(app.me.makePayment, params);
  }

  protected renderSidDialog(sid?: SidSetting) {
    const { openSIDModal: isOpen, sidModalData } = this.props.localState;
    return (
      <SIDErrorModal
        showSIDModal={isOpen}
        sidModalData={sidModalData}
        sidVO={sid}
        schoolId={this.schoolId}
        isSendSIDRequestExecuting={this.progress('sendSidRequest')?.isExecuting ?? false}
        sendSIDRequestFn={(...request) => this.dispatch(this.sendSidRequest(...request))}
        closeSIDModalFn={() => this.dispatch(closeSIDModal(this.props.visit.slice.key))}
      />
    );
  }
}
