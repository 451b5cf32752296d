/*
 * Draws the column of buttons below the login form and decides which of them appear. It keeps no
 * state: a tap calls one of the handlers from the props, and the parent reports running requests
 * back through the busy flags. The main button has two roles, because it either submits the form
 * or opens the school's single sign-on, with a text to match.
 */
import { StyleSheet, View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { t } from '@/i18n';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Icon, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { SIGNED_OUT_COLOR } from '../SignedOutFrame';

interface LoginButtonsProps {
  hasSingleSignOn: boolean;
  /**
   * Decides alone about the Apple button, which therefore stays during a store's review, unlike
   * the Facebook button.
   */
  hasApple: boolean;
  /**
   * Guests enter a particular school, so without a chosen one the guest button is left out.
   */
  hasSchool: boolean;
  /**
   * LoginScreen sets this while any operation in its SIGN_INS runs. The main button shows it for
   * all of them, because the Facebook and Apple buttons have no loading state of their own.
   */
  isSigningIn: boolean;
  isSendingLink: boolean;
  isEnteringAsGuest: boolean;
  onForgotPassword: () => void;
  onSignIn: () => void;
  onSingleSignOn: () => void;
  /**
   * Needs only the e-mail field of the form; the password may be empty.
   */
  onSendLink: () => void;
  onFacebook: () => void;
  onApple: () => void;
  onGuest: () => void;
}

/** All ways to sign in. While a store reviews the app, single sign-on and Facebook are left out. */
export function LoginButtons(props: LoginButtonsProps) {
  const { IS_APP_UNDER_REVIEW, FACEBOOK_CLIENT_ID } = AppConfig;
  // Picks both the handler and the text of the main button, so the two can't disagree. With a
  // school that has single sign-on and an app under review, this is false: the button reads
  // "loginWithMailPass" and calls onSignIn.
  const usesSingleSignOn = props.hasSingleSignOn && !IS_APP_UNDER_REVIEW;
  // Boolean turns the id into true or false, so that the condition in the markup below yields
  // false and not the raw id when the section is left out.
  const hasFacebook = Boolean(FACEBOOK_CLIENT_ID) && !IS_APP_UNDER_REVIEW;
  return (
    <View style={{ gap: 10 }}>
      <Button transparent style={styles.forgot} onPress={props.onForgotPassword}>
        <Text style={styles.link}>{t('screens.login.forgotPassword')}</Text>
      </Button>
      <LoadingButton
        full
        warning
        isLoading={props.isSigningIn}
        onPress={usesSingleSignOn ? props.onSingleSignOn : props.onSignIn}
      >
        {t(usesSingleSignOn ? 'screens.login.loginViaPortal' : 'screens.login.loginWithMailPass')}
      </LoadingButton>
      <LoadingButton full light isLoading={props.isSendingLink} onPress={props.onSendLink}>
        {t('screens.login.emailLink')}
      </LoadingButton>
      {hasFacebook && (
        <>
          <View style={styles.or}>
            <View style={styles.line} />
            <Text style={styles.link}>{t('screens.login.or')}</Text>
            <View style={styles.line} />
          </View>
          <Button full style={styles.facebook} onPress={props.onFacebook}>
            <Icon name="logo-facebook" />
            <Text>{t('screens.login.loginWithFacebook')}</Text>
          </Button>
        </>
      )}
      {props.hasApple && (
        <Button full dark onPress={props.onApple}>
          <Icon name="logo-apple" />
          <Text>{t('screens.login.loginWithApple')}</Text>
        </Button>
      )}
      {props.hasSchool && (
        <LoadingButton full transparent isLoading={props.isEnteringAsGuest} onPress={props.onGuest}>
          <Text style={styles.link}>{t('screens.login.viewAsGuest')}</Text>
        </LoadingButton>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  forgot: { alignSelf: 'flex-end', paddingHorizontal: 4, marginBottom: -4 },
  link: { color: SIGNED_OUT_COLOR },
  or: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  line: { flex: 1, height: 1, backgroundColor: SIGNED_OUT_COLOR, opacity: 0.4 },
  facebook: { backgroundColor: AppColors.facebook, borderColor: AppColors.facebook },
});
