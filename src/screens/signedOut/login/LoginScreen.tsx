/*
 * Signs a user in by password, mailed link, single sign-on, Facebook or Apple, or lets them enter
 * a school as a guest. Taps and opened links dispatch operations of the login slice, and the
 * action handlers react to their outcome. A successful sign-in changes userId, on which the parent
 * class leaves the page; sign-ins by link hold this back until they end. Failures reach the user
 * through the error getter or a toast, except that a missing account leads to the registration.
 * The chosen school comes from localState and shapes the requests and the buttons.
 */
import { createRef } from 'react';
import { AppState, View } from 'react-native';
import { PremiumAppAlert } from '@/ads/PremiumAppAlert';
import { AppConfig } from '@/core/AppConfig';
import { CALL_UP_APP_TYPE, CODES, ENTITY_TYPE } from '@/core/AppConstants';
import { SITE_NAME } from '@/core/AppValues';
import { type ApiError, isRefusal } from '@/core/api/ApiError';
import type { CallUpParam } from '@/core/links/callUp';
import { NavigationService } from '@/core/navigation/NavigationService';
import { openDespitePopupBlocker } from '@/core/navigation/openLinkedPage';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, type ExecutedAction } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { isEmail, isFilled } from '@/core/validators';
import { t } from '@/i18n';
import { canSignInWithApple, signInWithApple } from '@/platform/appleSignIn';
import { facebookSignIn } from '@/platform/facebookSignIn';
import { type Field, FieldForm } from '@/ui/components/inputs/FieldForm';
import { EMAIL, PASSWORD } from '../fields';
import { SchoolRow } from '../SchoolRow';
import { ErrorLine, SignedOutFrame } from '../SignedOutFrame';
import { hasSingleSignOn, type NetworkItem, NO_SCHOOL, schoolIdOf } from '../schools';
import { UnauthorizedScreen } from '../UnauthorizedScreen';
import { asksForSingleSignOn, LINK_SIGN_INS, login, SIGN_INS } from './actions';
import { LoginButtons } from './LoginButtons';

const { app } = Routes;
/**
 * In milliseconds, like the two delays below. The error stays visible for this half second before
 * the registration opens.
 */
const REGISTER_DELAY = 500;
/** Gives the page time to render the form before the first request. */
const FIRST_LOAD_DELAY = 50;
/** The school decides which buttons there are. If it fails to load, it is requested again while the page is visible. */
const SCHOOL_RETRY = 10_000;

/**
 * The names "email" and "password" of these fields are the keys that submit, sendLink and
 * offerAccount read from the form's values.
 */
const FIELDS: Field[] = [
  {
    ...EMAIL,
    placeholder: t('screens.login.email'),
    checks: [
      { test: isEmail, message: t('screens.login.userNameInValidMessage') },
      { test: isFilled, message: t('screens.login.userNameInValidEmptyMessage') },
    ],
  },
  {
    ...PASSWORD,
    placeholder: t('screens.login.password'),
    autoComplete: 'current-password',
    checks: [{ test: isFilled, message: t('screens.login.passwordInValidMessage') }],
  },
];

/** Whether this is a school's own app, and no other school is chosen. Then the page doesn't show the school. */
const isOwnApp = ({ id }: NetworkItem) =>
  AppConfig.IS_PREMIUM_APP && [NO_SCHOOL.id, AppConfig.PREMIUM_APP_SCHOOL_ID].includes(id);

interface LoginProps {
  hasExpired?: boolean;
}

interface State {
  /** An error of Facebook's or Apple's sign-in, before our server was asked. */
  vendorError?: { message?: string };
  /** The error that has led to the registration. It isn't shown any more, because the user may have an account now. */
  errorBeforeRegistration?: ApiError;
}

class Login extends UnauthorizedScreen<typeof login, LoginProps, State> {
  readonly routeName = app.login;
  state: State = {};
  private readonly form = createRef<FieldForm>();
  /**
   * Shared by the first load and the retries, so at most one of them is pending and a single
   * clearTimeout on unmount stops either.
   */
  private timer?: ReturnType<typeof setTimeout>;

  componentDidMount() {
    super.componentDidMount();
    this.timer = setTimeout(() => this.reload(), FIRST_LOAD_DELAY);
  }

  componentWillUnmount() {
    clearTimeout(this.timer);
    super.componentWillUnmount();
  }

  load = () => {
    const { id } = this.props.localState.selectNetworkItem;
    // A school's own app loads its own school here even if another one is selected. The sign-in
    // requests use the selected school instead, through the schoolId getter.
    const schoolId = AppConfig.IS_PREMIUM_APP ? AppConfig.PREMIUM_APP_SCHOOL_ID : id;
    this.dispatch(login.actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER, schoolId));
  };
  private loadLater = () => {
    clearTimeout(this.timer);
    // In the background, the timer only starts again without a request. If the load fails at 0 s
    // and the app is in the background at 10 s, the next chance is at 20 s.
    const retry = () => (AppState.currentState === 'background' ? this.loadLater() : this.reload());
    this.timer = setTimeout(retry, SCHOOL_RETRY);
  };

  /**
   * Ignores the result of offerAccount, because the error getter shows the other failures above
   * the form.
   */
  private handleSignInFailure = ({ error }: ExecutedAction) => this.offerAccount(error);

  /**
   * A login can succeed and still not sign the user in: the reply may ask for the school's single
   * sign-on, which is then opened.
   */
  private handleLoginReply = ({ data }: ExecutedAction) => {
    if (asksForSingleSignOn(data)) this.openSingleSignOn(data.ssoSchoolId);
  };

  /**
   * The address comes from the executed action, not from the form, which the user may have changed
   * since.
   */
  private handleMailSent = ({ email }: ExecutedAction<any, { email: string }>) =>
    ToastHelper.success(t('screens.login.emailSuccess', { emailAddress: email, siteName: SITE_NAME }));

  /**
   * The error getter leaves out failures of this operation, so without the toast the user would
   * see nothing.
   */
  private handleMailFailure = ({ error }: ExecutedAction) => {
    if (!this.offerAccount(error)) ToastHelper.danger(error?.message ?? '');
  };

  /** The guest's session has already started (see `received` in `actions.ts`). */
  private handleGuest = ({ networkId }: ExecutedAction<any, { networkId: string }>) =>
    NavigationService.resetToMainTab(app.main.network.self, { networkId });

  /** If a member was signed in when they opened the link, they get to their start page. All others stay here. */
  private handleLinkFailure = ({ error }: ExecutedAction) => {
    // Forget the link, so that the page notices when the user taps the same link again.
    if (this.props.navigation?.isFocused()) NavigationService.refreshCurrentPageWithParam({});
    // Comes before leaving, because a member is about to lose sight of this page and its error
    // line.
    if (this.isLoggedIn(this.props.userId)) this.displayError(error);
    this.leaveIfSignedIn();
  };

  /**
   * Has to stay below the handlers it names: class fields are set from top to bottom, so a handler
   * declared further down would still be undefined here. A load that the server refused isn't
   * repeated; other failures are. Only the sign-ins by link call leaveIfSignedIn themselves,
   * because the override below has blocked it while they ran.
   */
  actionHandlers = createHandlers(login, {
    loadScreenView: { error: ({ error }) => !isRefusal(error) && this.loadLater() },
    ssoLoginFetchingToken: { done: () => this.leaveIfSignedIn(), error: this.handleLinkFailure },
    activateThenLogin: { done: () => this.leaveIfSignedIn(), error: this.handleLinkFailure },
    login: { done: this.handleLoginReply, error: this.handleSignInFailure },
    fbLogin: { error: this.handleSignInFailure },
    appleLogin: { error: this.handleSignInFailure },
    sendLoginMail: { done: this.handleMailSent, error: this.handleMailFailure },
    loginAsGuest: {
      done: this.handleGuest,
      error: this.showError,
    },
  });

  /** Stays while a link's sign-in is running. Pages that open before its end would belong to the former member. */
  protected leaveIfSignedIn() {
    const { executedActions } = this.props.pageStore.state;
    // An operation that hasn't run yet has no entry, which counts as not running.
    const isSigningInByLink = LINK_SIGN_INS.some(name => executedActions[login.types[name]]?.isExecuting);
    if (!isSigningInByLink) super.leaveIfSignedIn();
  }

  private signInByLink = ({ email, token, expiration }: CallUpParam) => {
    // Each sign-in attempt clears the old vendor error first. The error getter prefers that error,
    // so it would otherwise hide the outcome of the new attempt.
    this.setState({ vendorError: undefined });
    if (email && token && expiration) {
      this.dispatch(login.actions.ssoLoginFetchingTokenAsync(email, token, expiration));
    }
  };

  private activate = ({ aid, token, memberId, expiration }: CallUpParam) => {
    this.setState({ vendorError: undefined });
    // All four parts are required; a link that lacks one starts no request.
    if (!aid || !token || !memberId || !expiration) return;
    this.dispatch(login.actions.activateThenLoginAsync({ memberActivationId: aid, token, memberId, expiration }));
  };

  callUpHandlers = {
    [CALL_UP_APP_TYPE.SSO_LOGIN]: this.signInByLink,
    [CALL_UP_APP_TYPE.EMAIL_LOGIN]: this.signInByLink,
    [CALL_UP_APP_TYPE.ACTIVATE_ACCOUNT]: this.activate,
  };

  /** If the account doesn't exist, opens the registration with the entered e-mail address, and returns true. */
  private offerAccount(error: ApiError | null): boolean {
    // Also covers a null error. The result tells handleMailFailure whether it still has to report
    // the failure itself.
    if (error?.code !== CODES.ACCOUNT_NOT_EXIST) return false;
    // Read before the delay, so the registration gets the address as it was when the attempt
    // failed.
    const email = this.form.current?.values.email;
    setTimeout(() => {
      // Remembers this very error object, so that the login page no longer shows it when the user
      // comes back. A later attempt brings a new object, which is shown again.
      this.setState({ errorBeforeRegistration: error });
      NavigationService.navigateToPage(app.register, { accountNotExist: true, email });
    }, REGISTER_DELAY);
    // Returned at once, while the registration is still waiting for its delay.
    return true;
  }

  /**
   * Without a school nothing opens. The id is encoded, so a character such as "&" stays part of it
   * instead of starting another parameter.
   */
  private openSingleSignOn = (schoolId?: string) => {
    if (schoolId)
      openDespitePopupBlocker(`${AppConfig.SITE_BASE}/AppSSORedirect.aspx?SchId=${encodeURIComponent(schoolId)}`);
  };

  private get schoolId() {
    return schoolIdOf(this.props.localState.selectNetworkItem);
  }

  /**
   * The form calls this from its onSubmit; the main button gets here through the form's submit().
   */
  private submit = ({ email = '', password = '' }: Record<string, string>) => {
    this.setState({ vendorError: undefined });
    this.dispatch(login.actions.loginAsync(email, password, this.schoolId));
  };

  private sendLink = () => {
    const email = this.form.current?.values.email;
    // Checks the e-mail field alone, because a mailed link needs no password.
    if (this.form.current?.check('email') && email) {
      this.setState({ vendorError: undefined });
      this.dispatch(login.actions.sendLoginMailAsync(email, this.schoolId));
    }
  };

  /**
   * Works in two steps: requestSignIn talks to the vendor and returns a function that then asks
   * our server. If it returns nothing, the attempt ends silently; if it throws, the error appears
   * above the form. A failure on our server arrives later, through the action handlers.
   */
  private signInWithVendor = async (requestSignIn: () => Promise<(() => void) | undefined>) => {
    this.setState({ vendorError: undefined });
    try {
      (await requestSignIn())?.();
    } catch (vendorError) {
      this.setState({ vendorError: vendorError as Error });
    }
  };

  private signInWithFacebook = () =>
    this.signInWithVendor(async () => {
      const token = await facebookSignIn.signIn(AppConfig.FACEBOOK_CLIENT_ID);
      // A missing token is turned into an error, so the user reads that the sign-in was cancelled.
      // A missing record from Apple shows no message.
      if (!token) throw new Error(t('screens.login.facebookLoginCancelled'));
      return () => this.dispatch(login.actions.fbLoginAsync(token));
    });

  private signInWithApple = () =>
    this.signInWithVendor(async () => {
      const record = await signInWithApple(AppConfig.APPLE_SIGN_IN_WEB_ID);
      return record && (() => this.dispatch(login.actions.appleLoginAsync(record)));
    });

  /**
   * The error of the newest attempt. It is left out if the user has seen it elsewhere: a toast shows that a mail wasn't
   * sent. Before the first attempt, this is the reason why the member has to sign in again.
   */
  private get error() {
    const attempts = ([...SIGN_INS, 'sendLoginMail'] as const).map(name => this.progress(name));
    // The highest runNumber is the newest attempt, and one that never ran counts as 0. With login
    // at 3 and sendLoginMail at 5, the mail wins. If none has run, the result is undefined, and
    // the next lines may show the note about the expired session.
    const newest = attempts.reduce((one, other) => ((other?.runNumber ?? 0) > (one?.runNumber ?? 0) ? other : one));
    const { vendorError, errorBeforeRegistration } = this.state;
    if (vendorError) return vendorError;
    if (!newest) return this.props.hasExpired ? { message: t('screens.login.expired') } : null;
    // Both comparisons are by identity, not by content, so the same message from a later attempt
    // isn't mistaken for the one already seen.
    const isShownElsewhere = newest === this.progress('sendLoginMail') || newest.error === errorBeforeRegistration;
    return isShownElsewhere ? null : newest.error;
  }

  render() {
    const school = this.props.localState.selectNetworkItem;
    const isBusy = (name: (typeof SIGN_INS)[number] | 'sendLoginMail' | 'loginAsGuest') =>
      this.progress(name)?.isExecuting ?? false;
    // Any running sign-in marks the form and the main button as busy, but a mail or guest request
    // only its own button.
    const isSigningIn = SIGN_INS.some(isBusy);
    return (
      <SignedOutFrame
        link={{
          text: t('screens.login.createAccount'),
          onPress: () => NavigationService.navigateToPage(app.register),
        }}
      >
        {!isOwnApp(school) && <SchoolRow school={school} page={app.login} />}
        <ErrorLine error={this.error} />
        <FieldForm
          ref={this.form}
          fields={FIELDS}
          isBusy={isSigningIn}
          onSubmit={this.submit}
          isOverPicture={!AppConfig.IS_WHITE_BACKGROUND}
        />
        <View style={{ height: 4 }} />
        <LoginButtons
          hasSingleSignOn={hasSingleSignOn(school)}
          hasApple={canSignInWithApple(AppConfig.APPLE_SIGN_IN_WEB_ID)}
          hasSchool={school.id !== NO_SCHOOL.id}
          isSigningIn={isSigningIn}
          isSendingLink={isBusy('sendLoginMail')}
          isEnteringAsGuest={isBusy('loginAsGuest')}
          onForgotPassword={() => NavigationService.navigateToPage(app.forgotPassword)}
          onSignIn={() => this.form.current?.submit()}
          onSingleSignOn={() => this.openSingleSignOn(school.id)}
          onSendLink={this.sendLink}
          onFacebook={this.signInWithFacebook}
          onApple={this.signInWithApple}
          onGuest={() => this.dispatch(login.actions.loginAsGuestAsync(school.id))}
        />
        {!AppConfig.IS_PREMIUM_APP && <PremiumAppAlert info={this.props.localState.premiumAppInfo} />}
      </SignedOutFrame>
    );
  }
}

/**
 * The last argument picks hasExpired as the page's own prop; a further field of LoginProps has to
 * be added there as well.
 */
export const LoginScreen = connectScreen(login, Login, ({ hasExpired }) => ({ hasExpired }));
