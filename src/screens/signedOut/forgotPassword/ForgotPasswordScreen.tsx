/*
 * Lets a signed-out user enter an e-mail address and asks the server for a reset mail. The button
 * submits the form through its ref, the form hands its values to onSubmit, and that dispatches the
 * request. Its outcome comes back to the action handlers, which show a toast and leave the page
 * open. While the request runs, its progress marks both the form and the button as busy.
 */
import { createRef } from 'react';
import { View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { endpoint, post } from '@/core/api/endpoint';
import { commonView } from '@/core/commonView';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, defineSlice, emptySlice, operation } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { isEmail, isFilled } from '@/core/validators';
import { isChinese, t } from '@/i18n';
import { type Field, FieldForm } from '@/ui/components/inputs/FieldForm';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';
import { EMAIL } from '../fields';
import { SIGNED_OUT_COLOR, SignedOutFrame } from '../SignedOutFrame';
import { UnauthorizedScreen } from '../UnauthorizedScreen';

const { app } = Routes;

/**
 * Only the address varies. The other two fields go out with the same values each time, and the
 * page's test compares them as well.
 */
const requestReset = endpoint((email: string) =>
  post('v2/members/forgotpassword', { email, resetUrl: '', emailType: -1 }),
);

/**
 * The name of an operation is also the key of its handlers and its progress, and its action is
 * that name plus "Async". Renaming one here means changing all three uses.
 */
const forgotPassword = defineSlice('screens.forgotPassword', emptySlice(), {
  loadScreenView: commonView(),
  forgetPassword: operation(requestReset),
});

/** The English text ends before the sender's address, so this adds the address. */
const sentText = () =>
  t('screens.forgotPassword.sendResetPwd') +
  (isChinese() ? '' : t('screens.registerDetail.NoReply', { siteDomain: AppConfig.SITE_DOMAIN }));

const FIELDS: Field[] = [
  {
    ...EMAIL,
    placeholder: t('screens.forgotPassword.email'),
    checks: [
      { test: isEmail, message: t('screens.forgotPassword.userNameInValidMessage') },
      { test: isFilled, message: t('screens.forgotPassword.userNameInValidEmptyMessage') },
    ],
  },
];

/** Asks the server for a mail that tells how to set a new password. */
class ForgotPassword extends UnauthorizedScreen<typeof forgotPassword> {
  readonly routeName = app.forgotPassword;
  /**
   * The reset button lies outside the form, so it needs this ref to start the submission.
   */
  private readonly form = createRef<FieldForm>();

  actionHandlers = createHandlers(forgotPassword, {
    forgetPassword: {
      // sentText runs when the reply arrives, so the choice between Chinese and the longer text is
      // made then and not when the page is created.
      done: () => ToastHelper.success({ text: sentText(), duration: 5000 }),
      error: ({ error }) => ToastHelper.danger({ text: error?.message, duration: 5000 }),
    },
  });

  componentDidMount() {
    // Has to stay: the parent class registers the focus listener here that sends a member away who
    // has signed in on another page.
    super.componentDidMount();
    this.dispatch(forgotPassword.actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER));
  }

  /**
   * Used by the link at the top and by the cancel button, so both ways out lead to the same page.
   */
  private openLogin = () => NavigationService.navigateToPage(app.login);

  render() {
    // There is no progress before the first request, so this is undefined then and counts as not
    // busy.
    const isBusy = this.progress('forgetPassword')?.isExecuting;
    return (
      <SignedOutFrame link={{ text: t('screens.forgotPassword.login'), onPress: this.openLogin }}>
        <Text center style={{ color: SIGNED_OUT_COLOR, lineHeight: 20, marginBottom: 18 }}>
          {t('screens.forgotPassword.enterAccountEmail')}
        </Text>
        <FieldForm
          ref={this.form}
          fields={FIELDS}
          isOverPicture={!AppConfig.IS_WHITE_BACKGROUND}
          isBusy={isBusy}
          onSubmit={({ email = '' }) => this.dispatch(forgotPassword.actions.forgetPasswordAsync(email))}
        />
        <View style={{ gap: 10, marginTop: 16 }}>
          <LoadingButton full warning isLoading={isBusy} onPress={() => this.form.current?.submit()}>
            {t('screens.forgotPassword.resetPassword')}
          </LoadingButton>
          <Button full light onPress={this.openLogin}>
            {t('screens.forgotPassword.cancel')}
          </Button>
        </View>
      </SignedOutFrame>
    );
  }
}

export const ForgotPasswordScreen = connectScreen(forgotPassword, ForgotPassword);
