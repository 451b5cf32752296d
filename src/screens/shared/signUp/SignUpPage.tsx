import { CODES } from '@/core/AppConstants';
import type { ApiError } from '@/core/api/ApiError';
import { openPayment } from '@/core/navigation/openPayment';
import type { PaymentNavObj } from '@/core/navigation/pageParams';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { displayMessage } from '@/core/screens/errors';
import { closeSIDModal, isSidRefusal, openSIDModal, type SID_STATE, type SidSetting } from '@/core/sidRequest';
import type { AppThunk, ExecutedAction, Slice, SliceState } from '@/core/store/slice';
import { isEqual } from '@/core/utils';
import { SIDErrorModal } from '@/ui/components/sid/SIDErrorModal';

/** What every form to sign up with has in common: a fee may be due, and the student ID may be refused. */
export abstract class SignUpPage<
  PageSlice extends Slice<SliceState & typeof SID_STATE>,
> extends AuthorizedScreen<PageSlice> {
  protected abstract ask: () => void;
  protected abstract readonly schoolId: string;
  protected abstract readonly sendSidRequest: (schoolId: string, scope: unknown, value: string) => AppThunk;
  /** Opens the page of what the form is about. */
  protected abstract openHome(news?: { sidRequest: true }): void;
  /** Where the payment leads. */
  protected abstract paymentTarget(url: string, isPaid: boolean): PaymentNavObj;

  /** How a refusal is told that the page has no other answer to. */
  protected readonly tellRefusal: (error: ApiError | null) => void = displayMessage;

  protected readonly handleRefusal = ({ error }: ExecutedAction) => {
    if (error?.code === CODES.REQUIRE_PAYMENT) {
      // What waits for its fee has been entered all the same.
      this.props.visit.freshness.hasSaved();
      this.openPayment(error.data);
    } else if (error && isSidRefusal(error)) this.dispatch(openSIDModal(this.props.visit.slice.key, error));
    else this.tellRefusal(error);
  };

  protected readonly sidRequestHandler = {
    done: () => this.openHome({ sidRequest: true }),
    error: ({ error }: ExecutedAction) => displayMessage(error),
  };

  /** What the server has asked a fee for. */
  private unpaid?: unknown;

  /** Whoever returns from the payment and has changed nothing is led on to it again; anything else is sent. */
  protected sendChanged(operation: keyof PageSlice['types'] & string, inputs: unknown, send: () => void): void {
    const fee = this.feeOf(operation);
    if (fee && isEqual(inputs, this.unpaid)) this.openPayment(fee);
    else send();
    this.unpaid = inputs;
  }

  /** The payment that an operation has ended in. */
  protected feeOf(operation: keyof PageSlice['types'] & string): string | undefined {
    const error = this.progress(operation)?.error;
    return error?.code === CODES.REQUIRE_PAYMENT ? error.data : undefined;
  }

  /** What was sent before may have ended since. */
  load = () => {
    this.unpaid = undefined;
    this.ask();
  };

  protected openPayment(url: string): void {
    openPayment({
      url,
      networkId: this.schoolId,
      successNavObj: this.paymentTarget(url, true),
      failNavObj: this.paymentTarget(url, false),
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
        closeSIDModalFn={() => this.dispatch(closeSIDModal(this.props.visit.slice.key))}
      />
    );
  }
}
