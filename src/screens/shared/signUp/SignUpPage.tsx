import { CODES } from '@/core/AppConstants';
import type { ApiError } from '@/core/api/ApiError';
import { NavigationService, type NavParams, navigationRef } from '@/core/navigation/NavigationService';
import { openPayment } from '@/core/navigation/openPayment';
import type { AfterSignUp, PaymentNavObj } from '@/core/navigation/pageParams';
import type { RouteName } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { displayMessage } from '@/core/screens/errors';
import { closeSIDModal, isSidRefusal, openSIDModal, type SID_STATE, type SidSetting } from '@/core/sidRequest';
import type { AppThunk, ExecutedAction, Slice, SliceState } from '@/core/store/slice';
import { isSameId } from '@/core/utils';
import { SIDErrorModal } from '@/ui/components/sid/SIDErrorModal';

let sidRequests = 0;

/** What every form to sign up with has in common: a fee may be due, and the student ID may be refused. */
export abstract class SignUpPage<
  PageSlice extends Slice<SliceState & typeof SID_STATE>,
> extends AuthorizedScreen<PageSlice> {
  abstract readonly routeName: RouteName;
  abstract load: () => void;
  protected abstract readonly schoolId: string;
  protected abstract readonly sendSidRequest: (schoolId: string, scope: unknown, value: string) => AppThunk;
  /** Opens the page of what the form is about, in place of the form. */
  protected abstract openHome(news?: AfterSignUp): void;
  /** Where the payment leads. */
  protected abstract paymentTarget(url: string, isPaid: boolean): PaymentNavObj;
  /** Where the fee is asked for while it is due, if whoever owes it has signed up all the same. */
  protected feePage?(url: string): PaymentNavObj;

  /** How a refusal is told that the page has no other answer to. */
  protected readonly showRefusal: (error: ApiError | null) => void = displayMessage;

  protected readonly handleRefusal = ({ error }: ExecutedAction) => {
    if (error?.code === CODES.REQUIRE_PAYMENT) {
      // What waits for its fee has been entered all the same.
      this.props.pageStore.autoRefetch.markSaved();
      const { routeName, routeParam } = this.feePage?.(error.data) ?? {};
      if (routeName) NavigationService.replacePage(this.props.route?.key, routeName, routeParam);
      this.openPayment(error.data);
    } else if (error && isSidRefusal(error)) this.dispatch(openSIDModal(this.props.pageStore.slice.key, error));
    else this.showRefusal(error);
  };

  componentWillUnmount() {
    super.componentWillUnmount();
    this.props.pageStore.listener = {
      operationEnded: record => !this.isFeeInSight(record.error) && this.reportUnsaved(record),
    };
  }

  /** Whoever has left the form has signed up all the same: the page of what it was for asks for the fee. */
  private isFeeInSight(error: ApiError | null): boolean {
    const page = error?.code === CODES.REQUIRE_PAYMENT && this.feePage?.(error.data);
    // A league's page, where a payment may lead in place of the team's, asks for none.
    if (!page || page.needReset || !navigationRef.isReady()) return false;
    const route = navigationRef.getCurrentRoute();
    const params = NavigationService.getNavParams({ route });
    const { needReset: _, ...ids } = page.routeParam as NavParams;
    return route?.name === page.routeName && Object.entries(ids).every(([name, id]) => isSameId(id, params[name]));
  }

  protected readonly sidRequestHandler = {
    done: () => this.openHome({ sidRequest: ++sidRequests }),
    error: ({ error }: ExecutedAction) => displayMessage(error),
  };

  /** Whether a form is on its way to the server, or has been taken: then the page that it leads to is about to open. */
  protected isSent(operation: keyof PageSlice['types'] & string): boolean {
    const sending = this.progress(operation);
    return !!sending && (sending.isExecuting || sending.isDone);
  }

  private openPayment(url: string): void {
    openPayment({
      url,
      networkId: this.schoolId,
      successNavObj: this.paymentTarget(url, true),
      failNavObj: this.paymentTarget(url, false),
      form: this.routeName,
    });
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
        closeSIDModalFn={() => this.dispatch(closeSIDModal(this.props.pageStore.slice.key))}
      />
    );
  }
}
