import { createRef } from 'react';
import { View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { SITE_NAME } from '@/core/AppValues';
import { commonView } from '@/core/commonView';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, defineSlice, type ExecutedAction, emptySlice, query } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { isEmail, isFilled, isPassword } from '@/core/validators';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { type Field, FieldForm } from '@/ui/components/inputs/FieldForm';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Text } from '@/ui/kit';
import { EMAIL, PASSWORD } from '../fields';
import { ErrorLine, SIGNED_OUT_COLOR, SignedOutFrame } from '../SignedOutFrame';
import { UnauthorizedScreen } from '../UnauthorizedScreen';
import { registerDraft } from './draft';
import { RegisterService } from './service';

const { app } = Routes;

const register = defineSlice(
  'register',
  emptySlice(),
  {
    loadScreenView: commonView(),
    getVM: query(RegisterService.getRegisterVM, { skipsAccountCheck: true }),
    getMatchedSchool: query(RegisterService.getMatchedSchool, { skipsAccountCheck: true }),
  },
  {},
  { prefix: 'screens.register' },
);

const FIELDS: Field[] = [
  {
    ...EMAIL,
    placeholder: t('screens.register.email'),
    checks: [
      { test: isFilled, message: t('screens.register.emailInValidEmptyMessage') },
      { test: isEmail, message: t('screens.register.emailInValidMessage') },
    ],
  },
  {
    name: 'firstName',
    icon: 'person',
    autoComplete: 'given-name',
    placeholder: t('screens.register.yourName'),
    checks: [{ test: isFilled, message: t('screens.register.userNameInValidMessage') }],
  },
  {
    name: 'lastName',
    icon: 'person',
    autoComplete: 'family-name',
    placeholder: t('screens.register.lastName'),
    autoCapitalize: 'none',
    checks: [{ test: isFilled, message: t('screens.register.lastNameInValidMessage') }],
  },
  {
    ...PASSWORD,
    placeholder: t('screens.register.password'),
    autoComplete: 'new-password',
    checks: [
      { test: isFilled, message: t('screens.register.passwordInValidMessage') },
      { test: isPassword, message: t('screens.register.illeagalPassword') },
    ],
  },
];

/** The first step of the registration: name, e-mail address and password. The second step creates the account. */
class Register extends UnauthorizedScreen<typeof register> {
  readonly routeName = app.register;
  private readonly form = createRef<FieldForm>();
  /** The user has tapped "Next", and all values are valid. The second step opens when both replies have arrived. */
  private isSubmitting = false;

  private openSecondStep = () => {
    const vm = this.record('getVM');
    const schools = this.record('getMatchedSchool');
    if (!this.isSubmitting || !vm?.isDone || !schools?.isDone) return;
    this.isSubmitting = false;
    const userInfo = this.form.current?.values as any;
    const { secondStep } = registerDraft.get() ?? {};
    registerDraft.set({
      userInfo,
      vm: vm.data,
      matchedNetworkList: schools.data?.matchedNetworkList ?? [],
      secondStep,
    });
    NavigationService.navigateToPage(app.registerDetail);
  };

  /** Reads the store, because the page may not have been rendered since the last reply. */
  private record(operation: keyof typeof register.types) {
    return this.props.pageStore.state.executedActions[register.types[operation]];
  }

  private handleFailure = ({ error }: ExecutedAction) => {
    if (!this.isSubmitting) return;
    this.isSubmitting = false;
    ToastHelper.danger({ text: error?.message, duration: 3000 });
  };

  actionHandlers = createHandlers(register, {
    getVM: { done: this.openSecondStep, error: this.handleFailure },
    getMatchedSchool: { done: this.openSecondStep, error: this.handleFailure },
  });

  componentDidMount() {
    super.componentDidMount();
    this.reload();
    this.dispatch(register.actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER));
    if (!this.navParams.accountNotExist) return;
    ToastHelper.danger({ text: t('screens.register.emailNotRegistered'), duration: 3000 });
  }

  protected reload() {
    this.dispatch(register.actions.getVMAsync(''));
  }

  componentWillUnmount() {
    registerDraft.set(undefined);
    super.componentWillUnmount();
  }

  private submit = ({ email = '' }: Record<string, string>) => {
    this.isSubmitting = true;
    if (this.record('getVM')?.error) this.reload();
    this.dispatch(register.actions.getMatchedSchoolAsync(email));
  };

  render() {
    const { accountNotExist, email } = this.navParams;
    const isBusy = this.progress('getMatchedSchool')?.isExecuting;
    return (
      <SignedOutFrame
        link={{ text: t('screens.register.login'), onPress: () => NavigationService.navigateToPage(app.login) }}
        footer={<Terms />}
      >
        <ErrorLine error={this.progress('getVM')?.error} />
        <FieldForm
          ref={this.form}
          fields={FIELDS}
          initialValues={accountNotExist ? { email } : undefined}
          isOverPicture={!AppConfig.IS_WHITE_BACKGROUND}
          isBusy={isBusy}
          onSubmit={this.submit}
        />
        <LoadingButton
          full
          warning
          style={{ marginTop: 16 }}
          isLoading={isBusy}
          onPress={() => this.form.current?.submit()}
        >
          {t('screens.register.next')}
        </LoadingButton>
      </SignedOutFrame>
    );
  }
}

const Terms = () => {
  const link = { color: SIGNED_OUT_COLOR, textDecorationLine: 'underline' } as const;
  const open = (page: string) => () => openExternal(`${AppConfig.SITE_BASE}${page}`);
  return (
    <View style={{ paddingTop: 24, gap: 4 }}>
      <Text xs center style={{ color: SIGNED_OUT_COLOR }}>
        {t('screens.register.byClicking', { siteName: SITE_NAME })}
      </Text>
      <Text xs center style={{ color: SIGNED_OUT_COLOR, lineHeight: 24 }}>
        <Text xs role="link" style={link} onPress={open('/spa/portal/termscondition')}>
          {t('screens.register.termAndCondition')}
        </Text>
        {` ${t('screens.register.and')} `}
        <Text xs role="link" style={link} onPress={open('/Portal.aspx?Portal=privacy')}>
          {t('screens.register.privacyPolicy')}
        </Text>
      </Text>
    </View>
  );
};

export const RegisterScreen = connectScreen(register, Register);
