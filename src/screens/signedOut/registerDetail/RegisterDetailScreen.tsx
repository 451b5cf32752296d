import { Keyboard, View } from 'react-native';
import { PremiumAppAlert } from '@/ads/PremiumAppAlert';
import { AppConfig } from '@/core/AppConfig';
import { CODES, ENTITY_TYPE } from '@/core/AppConstants';
import { messageOf } from '@/core/api/ApiError';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import type { ScreenProps } from '@/core/screens/BaseComponent';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, type ExecutedAction } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { isEqual } from '@/core/utils';
import { t } from '@/i18n';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { markMissing } from '@/ui/components/inputs/CustomQuestions';
import { showFormErrors } from '@/ui/components/inputs/showFormErrors';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { type RegisterDraft, registerDraft } from '../register/draft';
import type { RegisterVm } from '../register/service';
import { SchoolRow } from '../SchoolRow';
import { ErrorLine, SignedOutFrame } from '../SignedOutFrame';
import { hasSingleSignOn, type NetworkItem, NO_SCHOOL, schoolIdOf, switchNetworkItem } from '../schools';
import { UnauthorizedScreen } from '../UnauthorizedScreen';
import { registerDetail } from './actions';
import { type Choices, choicesFor, firstChoices, missingChoice, requestOf } from './choices';
import { Registered } from './Registered';
import { RegisterForm } from './RegisterForm';
import { JoinRequestDialog, MatchedSchoolDialog } from './SchoolDialogs';

const { app } = Routes;
const SCHOOL_DELAY = 500;

interface State {
  /** The form of the chosen school. It is undefined while it loads. */
  vm?: RegisterVm;
  choices: Choices;
  /** Why the school refuses the e-mail address. The user can then create the account with a request to join. */
  refusal: string | null;
  isChoosingSchool: boolean;
}

/** Whether the school's members can only use single sign-on. Then they can't create an account here. */
const requiresSingleSignOn = (school: NetworkItem) => hasSingleSignOn(school) && !school.isSsoAllowGuests;

/**
 * The school that was chosen before the user returned to the first step. It is dropped if the e-mail address now
 * matches other schools.
 */
const chosenBefore = ({ secondStep, matchedNetworkList }: RegisterDraft) =>
  secondStep && schoolIdOf(secondStep.school) && isEqual(secondStep.matchedNetworkList, matchedNetworkList)
    ? secondStep.school
    : undefined;

/** The second step of the registration: the school and its questions. */
class RegisterDetail extends UnauthorizedScreen<typeof registerDetail, object, State> {
  readonly routeName = app.registerDetail;
  /** Undefined if the page was opened without the first step. Then the first step opens. */
  private readonly draft = registerDraft.get();
  private readonly chosenBefore = this.draft && chosenBefore(this.draft);
  private schoolTimer?: ReturnType<typeof setTimeout>;

  state: State = {
    vm: this.draft?.vm,
    choices: firstChoices(this.draft?.vm ?? { statusList: [] }, this.draft?.secondStep?.choices),
    refusal: null,
    isChoosingSchool:
      !AppConfig.IS_PREMIUM_APP && !this.chosenBefore && (this.draft?.matchedNetworkList.length ?? 0) > 1,
  };

  /** Ignores the form if the user has chosen another school in the meantime. */
  private handleVm = (
    { data, networkId }: ExecutedAction<any, { networkId: string }>,
    { selectNetworkItem }: typeof registerDetail.initialState,
  ) => {
    if (networkId !== schoolIdOf(selectNetworkItem)) return;
    this.setState(({ choices }) => ({ vm: data, choices: choicesFor(data, choices) }));
  };

  private handleCreated = () => {
    // The new account has a password, so the sign-in page must not ask for single sign-on.
    const school = this.props.localState.selectNetworkItem;
    // This page has already offered the school's own app.
    const signInSchool = hasSingleSignOn(school) ? NO_SCHOOL : { ...school, premiumAppInfo: undefined };
    this.dispatch(switchNetworkItem(signInSchool, app.login));
    // Close the first step, because it still contains the password.
    NavigationService.closeBelow(app.register);
    this.setState({ refusal: null });
  };

  actionHandlers = createHandlers(registerDetail, {
    getVM: { done: this.handleVm },
    createAccount: {
      done: this.handleCreated,
      error: ({ error }) => {
        if (error?.code === CODES.INVALID_NETWORK_EMAIL) this.setState({ refusal: messageOf(error) });
        // The error above the form may not be visible from the button below it, so show a toast, too.
        else if (this.state.refusal === null) ToastHelper.danger({ text: error?.message, duration: 5000 });
      },
    },
    resendActivateEmail: {
      done: () => ToastHelper.success(t('screens.registerDetail.emailSent')),
    },
  });

  componentDidMount() {
    super.componentDidMount();
    if (!this.draft) return NavigationService.navigateToPage(app.register);
    this.dispatch(registerDetail.actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER));
    const [school, ...others] = this.draft.matchedNetworkList;
    if (this.chosenBefore) this.choose(this.chosenBefore);
    else if (school && !others.length) {
      if (hasSingleSignOn(school)) this.sendToSignIn(school, true);
      else this.choose(school);
    } else if (AppConfig.IS_PREMIUM_APP) {
      this.choose({ id: AppConfig.PREMIUM_APP_SCHOOL_ID, name: AppConfig.APP_NAME });
    }
  }

  componentDidUpdate(before: Readonly<ScreenProps<typeof registerDetail>>) {
    super.componentDidUpdate(before);
    const { id } = this.props.localState.selectNetworkItem;
    if (!this.draft || before.localState.selectNetworkItem.id === id) return;
    const { secondStep } = this.draft;
    this.draft.secondStep = undefined;
    if (secondStep?.vm && secondStep.school.id === id)
      return this.setState({ vm: secondStep.vm, choices: secondStep.choices });
    // Remove the old school's form at once. Otherwise its answers could be sent to the new school.
    this.setState({ vm: undefined });
    clearTimeout(this.schoolTimer);
    this.schoolTimer = setTimeout(this.loadForm, SCHOOL_DELAY);
  }

  componentWillUnmount() {
    clearTimeout(this.schoolTimer);
    super.componentWillUnmount();
    const { vm, choices } = this.state;
    const { pageStore, localState } = this.props;
    if (this.draft) {
      const { matchedNetworkList } = this.draft;
      this.draft.secondStep = { school: localState.selectNetworkItem, matchedNetworkList, vm, choices };
    }
    // If the user has gone back before the reply arrives, the account is still created. So tell them.
    pageStore.listener = {
      operationEnded: record => {
        if (record.error || record.type !== registerDetail.types.createAccount) return this.reportUnsaved(record);
        this.handleCreated();
        ToastHelper.success({ text: t('screens.registerDetail.registerSuccess'), duration: 5000 });
      },
    };
  }

  private choose = (school: NetworkItem) => {
    this.setState({ isChoosingSchool: false });
    this.dispatch(switchNetworkItem(school, app.registerDetail));
  };

  private loadForm = () => {
    const school = this.props.localState.selectNetworkItem;
    if (requiresSingleSignOn(school)) this.openLoginFor(school);
    else this.dispatch(registerDetail.actions.getVMAsync(schoolIdOf(school)));
  };

  protected reload() {
    // The sign-in page already has a school that requires single sign-on. If the user has chosen another school there,
    // that one must stay.
    if (this.draft && !this.state.vm && !requiresSingleSignOn(this.props.localState.selectNetworkItem)) this.loadForm();
  }

  private openLoginFor = (school: NetworkItem) => {
    this.dispatch(switchNetworkItem(school, app.login));
    NavigationService.navigateToPage(app.login);
  };

  private sendToSignIn = (school: NetworkItem, cancelable = false) => {
    const ok = { text: t('screens.registerDetail.ok'), onPress: () => this.openLoginFor(school) };
    showAlert('', t('screens.registerDetail.yourEmailMatchedSSO'), [ok], cancelable);
  };

  private chooseMatched = (school: NetworkItem) => {
    if (requiresSingleSignOn(school)) this.sendToSignIn(school);
    else this.choose(school);
  };

  private create = (requestMessage?: string) => {
    const { vm, choices } = this.state;
    if (!vm || !this.draft || this.progress('createAccount')?.isExecuting) return;
    Keyboard.dismiss();
    const missing = missingChoice(vm, choices);
    const answers = markMissing(choices.answers);
    this.setState({ choices: { ...choices, answers } });
    const problems = [
      missing && `${t('screens.registerDetail.pleaseSelect')} ${missing}`,
      answers.some(({ isMissing }) => isMissing) && t('screens.registerDetail.pleaseFillAllCustomQuestion'),
    ];
    if (showFormErrors(problems)) return;
    const account = {
      ...this.draft.userInfo,
      ...requestOf(vm, choices),
      networkId: schoolIdOf(this.props.localState.selectNetworkItem),
      asJoinRequest: requestMessage !== undefined,
      requestMessage: requestMessage ?? '',
    };
    this.dispatch(registerDetail.actions.createAccountAsync(account));
  };

  private renderForm() {
    const { vm, choices } = this.state;
    const { selectNetworkItem: school } = this.props.localState;
    const load = this.progress('getVM');
    const loadError = !vm && load?.networkId === schoolIdOf(school) && load.error;
    const creation = this.progress('createAccount');
    return (
      <>
        <SchoolRow school={school} page={app.registerDetail} />
        <ErrorLine error={creation?.networkId === schoolIdOf(school) ? creation.error : null} />
        <View style={{ borderRadius: 12, backgroundColor: '#fff', paddingHorizontal: 14, paddingBottom: 14 }}>
          {vm && (
            <RegisterForm
              vm={vm}
              choices={choices}
              onChange={next => this.setState({ choices: next })}
              onSubmit={() => this.create()}
            />
          )}
          {loadError && <LoadFailure error={loadError} onRetry={this.loadForm} />}
          <LoadingButton
            full
            warning
            style={{ marginTop: 18 }}
            disabled={!vm}
            isLoading={creation?.isExecuting || (!vm && !loadError)}
            onPress={() => this.create()}
          >
            {t('screens.registerDetail.createAccount')}
          </LoadingButton>
        </View>
      </>
    );
  }

  render() {
    const { email = '' } = this.draft?.userInfo ?? {};
    const creation = this.progress('createAccount');
    const openLogin = () => NavigationService.navigateToPage(app.login);
    return (
      <SignedOutFrame
        onBack={creation?.isDone ? undefined : { text: t('screens.registerDetail.back'), onPress: this.goBack }}
        link={creation?.isDone ? { text: t('screens.registerDetail.login'), onPress: openLogin } : undefined}
      >
        {creation?.isDone ? (
          <View style={{ borderRadius: 12, backgroundColor: '#fff', padding: 18 }}>
            <ErrorLine error={this.progress('resendActivateEmail')?.error} />
            <Registered
              email={email}
              onResend={() => this.dispatch(registerDetail.actions.resendActivateEmailAsync(email))}
            />
          </View>
        ) : (
          this.renderForm()
        )}
        <JoinRequestDialog
          refusal={this.state.refusal}
          domains={this.props.localState.selectNetworkItem.domains}
          isSending={creation?.isExecuting ?? false}
          error={creation?.error?.code === CODES.INVALID_NETWORK_EMAIL ? null : creation?.error}
          onSend={this.create}
          onCancel={() => this.setState({ refusal: null })}
        />
        <MatchedSchoolDialog
          visible={this.state.isChoosingSchool}
          schools={this.draft?.matchedNetworkList ?? []}
          onSelect={this.chooseMatched}
          onCancel={() => this.setState({ isChoosingSchool: false })}
        />
        {!AppConfig.IS_PREMIUM_APP && <PremiumAppAlert info={this.props.localState.premiumAppInfo} />}
      </SignedOutFrame>
    );
  }
}

export const RegisterDetailScreen = connectScreen(registerDetail, RegisterDetail);
