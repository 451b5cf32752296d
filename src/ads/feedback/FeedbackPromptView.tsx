/*
 * Drives the rating dialog from the first question to the report. Mounting asks the server for the
 * member's last answer, and `isRatingDue` decides whether the dialog opens. The visible step, the
 * stars and the text live in the store's `screenState`, which `change` updates at once and
 * `changeLater` after a delay. A pending `changeTimer` doubles as the lock against repeated taps,
 * so it must be cleared whenever a change is done or called off.
 */
import { Platform } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { SITE_NAME } from '@/core/AppValues';
import { BaseScreen } from '@/core/screens/BaseScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { collectDeviceInfo, type DeviceInfo } from '@/platform/deviceInfo';
import { openExternal } from '@/platform/openExternal';
import { openWriteReviewPage, rateInStore } from '@/platform/storeReview';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { changeScreenState, feedbackPrompt, Step } from './actions';
import { FeedbackForm } from './FeedbackForm';
import { isRatingDue } from './isRatingDue';
import { PictureNote } from './PictureNote';
import { createReport } from './report';
import { StarRating } from './StarRating';

/**
 * Sent in place of the stars, so a report can tell a postponement from a rating of 1 to 5.
 */
const MAYBE_LATER = -1;
/** In milliseconds. Gives the member time to see the chosen star or the pressed button before the dialog changes. */
const STEP_DELAY = 400;

/**
 * The in-app review window came with iOS 10.3. `parseFloat` reads "10.3.1" as 10.3, which is not
 * below the limit, while "10.2" is. The platform is tested first because `Version` is a number on
 * Android.
 */
const hasNoReviewWindow = () => Platform.OS === 'ios' && Number.parseFloat(Platform.Version) < 10.3;

/**
 * Asks members who have used the app for a while to rate it. Members who like it are led to the store. The others are
 * asked what went wrong.
 */
class FeedbackPrompt extends BaseScreen<typeof feedbackPrompt> {
  readonly routeName = feedbackPrompt.key;
  /** Collected when the dialog opens, because some of the values arrive later. */
  private deviceInfo?: DeviceInfo;
  /** The timer that changes the dialog after `STEP_DELAY`. */
  private changeTimer?: ReturnType<typeof setTimeout>;

  actionHandlers = createHandlers(feedbackPrompt, {
    initFeedback: {
      done: ({ data }) => {
        if (!data || !isRatingDue(data)) return;
        this.deviceInfo = collectDeviceInfo();
        this.change({ showModal: true });
      },
      error: this.showError,
    },
    reportFeedback: {
      // `record.vo` is the report that was sent, put there by the `args` of the `reportFeedback`
      // operation.
      error: record => {
        this.showError(record);
        // Show the member's text again, so that the member can retry.
        if (!record.vo.feedbackContent) return;
        // The refusal can arrive within the 400 ms before closing. Without this, the old timer
        // would then hide the form that the next line shows.
        this.cancelChange();
        // The text needs no restoring: closing changes only `showModal`, so `feedbackContent` is
        // still in the store.
        this.change({ showModal: true, viewMode: Step.FEEDBACK });
      },
    },
  });

  componentDidMount() {
    super.componentDidMount();
    if (this.isLoggedIn(this.props.userId)) this.dispatch(feedbackPrompt.actions.initFeedbackAsync());
  }

  private change = (changes: Parameters<typeof changeScreenState>[0]) => this.dispatch(changeScreenState(changes));

  private changeLater = (changes: Parameters<typeof changeScreenState>[0]) => {
    this.changeTimer = setTimeout(() => {
      // Releases the lock as the new step appears, so that its buttons react.
      this.cancelChange();
      this.change(changes);
    }, STEP_DELAY);
  };
  private cancelChange() {
    clearTimeout(this.changeTimer);
    // `clearTimeout` leaves the old timer value in the field. If it stayed there,
    // `ignoreRepeatedTaps` would drop all later taps.
    this.changeTimer = undefined;
  }
  private close = () => this.changeLater({ showModal: false });

  /** Ignores taps while the dialog changes or closes, because they would send a second answer. */
  private ignoreRepeatedTaps =
    <Args extends unknown[]>(answer: (...args: Args) => void) =>
    (...args: Args) => {
      // The timer covers the delay before a change. `showModal` covers the time after closing,
      // when the timer is gone but a button may still be tapped.
      if (!this.changeTimer && this.props.localState.screenState.showModal) answer(...args);
    };

  /**
   * `deviceInfo` is set before `initFeedback` opens the dialog, which is what the `!` relies on.
   */
  private report = (rating: number, content = '') =>
    this.dispatch(feedbackPrompt.actions.reportFeedbackAsync(createReport(rating, content, this.deviceInfo!)));

  private onRatingCompleted = this.ignoreRepeatedTaps((rating: number) => {
    this.change({ rating });
    // One to three stars are not reported yet. The report follows with "Submit" or "Cancel", so
    // the member's text and stars travel together. Four or five stars are reported at once, below.
    if (rating <= 3) return this.changeLater({ viewMode: Step.FEEDBACK });
    this.report(rating);
    this.showGotoAppStoreModal();
  });

  private showGotoAppStoreModal() {
    // Without a review window the dialog stays open and moves to a step whose button opens the
    // store page.
    if (hasNoReviewWindow()) return this.changeLater({ viewMode: Step.STORE });
    const { APPLE_APP_ID, GOOGLE_APP_PACKAGE_NAME, SITE_BASE } = AppConfig;
    rateInStore({ appleAppId: APPLE_APP_ID, androidPackage: GOOGLE_APP_PACKAGE_NAME, webSite: SITE_BASE });
    this.close();
  }

  private onMaybeLaterPressed = this.ignoreRepeatedTaps(() => {
    this.report(MAYBE_LATER);
    this.close();
  });

  private onFeedbackCancelPressed = this.ignoreRepeatedTaps(() => {
    // Keeps the low rating even though the member gives no reason. With no text in the report, a
    // failure shows the error but does not reopen the form.
    this.report(this.props.localState.screenState.rating);
    this.close();
  });

  private onFeedbackSubmitPressed = this.ignoreRepeatedTaps(() => {
    const { rating, feedbackContent } = this.props.localState.screenState;
    // Returns before `close` starts the timer, so the form stays open and the next tap on "Submit"
    // counts.
    if (!feedbackContent) return ToastHelper.danger(t('screens.feedbackPromptView.feedbackEmpty'));
    this.report(rating, feedbackContent);
    this.close();
  });

  /**
   * Opening the chat is no answer: it sends no report and leaves the dialog open, so it needs no
   * lock.
   */
  private onGoLiveChatPress = () => openExternal(`${AppConfig.SITE_BASE}/MobileApp/LiveChat.aspx`);

  private onOpenAppStorePress = this.ignoreRepeatedTaps(() => {
    openWriteReviewPage(AppConfig.APPLE_APP_ID);
    this.close();
  });

  private renderStep() {
    const { viewModel, screenState } = this.props.localState;
    if (screenState.viewMode === Step.FEEDBACK) {
      return (
        <FeedbackForm
          content={screenState.feedbackContent}
          onChange={feedbackContent => this.change({ feedbackContent })}
          onOpenChat={viewModel?.enableOnlineChat ? this.onGoLiveChatPress : undefined}
          onCancel={this.onFeedbackCancelPressed}
          onSubmit={this.onFeedbackSubmitPressed}
        />
      );
    }
    if (screenState.viewMode === Step.STORE) {
      return (
        <PictureNote
          text={t('screens.feedbackPromptView.goAppStoreContent')}
          button={t('screens.feedbackPromptView.goAppStoreButton')}
          onPress={this.onOpenAppStorePress}
        />
      );
    }
    // The rating step is also the fallback for any other `viewMode`.
    return (
      <PictureNote
        text={t('screens.feedbackPromptView.promptContent', { siteName: SITE_NAME })}
        button={t('screens.feedbackPromptView.maybeLater')}
        onPress={this.onMaybeLaterPressed}
      >
        <StarRating rating={screenState.rating} onRatingCompleted={this.onRatingCompleted} />
      </PictureNote>
    );
  }

  render() {
    // A tap outside closes the dialog without delay and without a report, unlike "Maybe Later",
    // which sends -1.
    const hide = () => this.change({ showModal: false });
    return (
      <Dialog visible={this.props.localState.screenState.showModal} tapOutsideCloseCallBack={hide}>
        {this.renderStep()}
      </Dialog>
    );
  }
}

export const FeedbackPromptView = connectScreen(feedbackPrompt, FeedbackPrompt);
