import { ScrollView, StyleSheet, View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { SITE_NAME } from '@/core/AppValues';
import { BaseComponent } from '@/core/screens/BaseComponent';
import { connectScreen } from '@/core/screens/connectScreen';
import { SessionActions } from '@/core/session/actions';
import { SessionValues } from '@/core/session/SessionValues';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { Logo } from '@/images/Logo';
import { SplashPicture } from '@/images/SplashPicture';
import { Button, H2, Modal, Text } from '@/ui/kit';
import { confirmAdFreeWeek, onSurveyCompleted, startSurvey } from '../adFreeSurvey';
import { AdFreeChoice, openAdFreePayment } from '../becomeHero';
import { PremiumAppAlert, type PremiumAppInfo } from '../PremiumAppAlert';
import { updateShowWelcomeModal, welcome } from './actions';
import { isWelcomeOfferDue } from './isWelcomeOfferDue';

const TEXTS = 'screens.components.loginDoneNotificationModal';

interface WelcomeProps {
  adFreeSemesterFee?: number;
}

/**
 * Welcomes a member after a sign-in, and offers ways to use the app without ads. Also offers a school's own app, both
 * then and whenever the app returns to the foreground.
 *
 * `isFirstLogin` becomes false when the offer has loaded, or when the home page closes.
 */
class Welcome extends BaseComponent<typeof welcome, WelcomeProps, { app?: PremiumAppInfo | null }> {
  state: { app?: PremiumAppInfo | null } = {};
  private stopListening?: () => void;

  private endFirstLogin = () => {
    if (SessionValues.get('isFirstLogin')) this.dispatch(SessionActions.updateFirstLoginValue());
  };
  actionHandlers = createHandlers(welcome, {
    loadViewModel: {
      done: ({ data }) => {
        this.endFirstLogin();
        this.setState({ app: data?.premiumAppInfo });
      },
      error: this.showError,
    },
    payForAdFreeQVHero: { done: ({ data }) => openAdFreePayment(data), error: this.showError },
    finishSurvey: { done: () => confirmAdFreeWeek(TEXTS), error: this.showError },
  });

  componentDidMount() {
    super.componentDidMount();
    this.dispatch(updateShowWelcomeModal(isWelcomeOfferDue()));
    if (SessionValues.get('isFirstLogin')) this.loadOffer();
    this.stopListening = onSurveyCompleted(() => this.dispatch(welcome.actions.finishSurveyAsync()));
  }

  componentDidUpdate(before: Readonly<this['props']>) {
    super.componentDidUpdate(before);
    const { needUpdateInBackground } = this.props.localState;
    if (needUpdateInBackground && !before.localState.needUpdateInBackground) this.loadOffer();
  }

  componentWillUnmount() {
    this.stopListening?.();
    super.componentWillUnmount();
    this.endFirstLogin();
  }

  /** A school's own app doesn't offer another one. */
  private loadOffer = () => {
    if (!AppConfig.IS_PREMIUM_APP) this.dispatch(welcome.actions.loadViewModelAsync());
  };
  private close = () => void this.dispatch(updateShowWelcomeModal(false));
  private pay = () => this.dispatch(welcome.actions.payForAdFreeQVHeroAsync(AdFreeChoice.SEMESTER));

  render() {
    const { app } = this.state;
    const fee = { removeAdsSemeterFee: String(this.props.adFreeSemesterFee ?? '') };
    return (
      <>
        <Modal visible={this.props.localState.showWelcomeModal} animationType="fade" onRequestClose={this.close}>
          <SplashPicture />
          <ScrollView contentContainerStyle={styles.page}>
            <View style={styles.panel}>
              <Logo size={88} />
              <H2 style={styles.text}>{`${t(`${TEXTS}.welcomeToQuelvaris`, { siteName: SITE_NAME })}!`}</H2>
              <Text center style={styles.message}>
                {t(`${TEXTS}.adFreeMembershipMessage`, fee)}
              </Text>
              <Button warning full onPress={this.pay}>
                {t(`${TEXTS}.removeAdsForFee`, fee)}
              </Button>
              <Button warning full onPress={() => startSurvey(TEXTS, this.close)} style={{ height: 60 }}>
                <Text center style={{ flexShrink: 1 }}>
                  {t(`${TEXTS}.FinishSurvey`)}
                </Text>
              </Button>
              <Button info full onPress={this.close}>
                {t(`${TEXTS}.continue`)}
              </Button>
            </View>
          </ScrollView>
        </Modal>
        {app && <PremiumAppAlert info={app} />}
      </>
    );
  }
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', padding: 20 },
  panel: { alignItems: 'center', gap: 14, padding: 24, borderRadius: 12, backgroundColor: 'rgba(255,255,255,.9)' },
  text: { textAlign: 'center' },
  message: { lineHeight: 21 },
});

export const LoginDoneNotificationModalView = connectScreen(welcome, Welcome, session => ({
  adFreeSemesterFee: session.adFreeSemesterFee,
}));
