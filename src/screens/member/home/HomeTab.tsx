import { confirmAdFreeWeek, onSurveyCompleted } from '@/ads/adFreeSurvey';
import { isWelcomeOfferDue } from '@/ads/welcome/isWelcomeOfferDue';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { SessionValues } from '@/core/session/SessionValues';
import { createHandlers, type ExecutedAction } from '@/core/store/slice';
import { memberDefault, updateShowWelcomeModal } from './actions';
import { MemberHome } from './MemberHome';

const { app } = Routes;

/** The Home tab. After a sign-in, it opens the school's page instead if that shows widgets. */
class MemberDefault extends PublicScreen<typeof memberDefault> {
  readonly routeName = app.main.home;
  viewableStage = 1;
  private stopSurveyListener?: () => void;

  private openSchoolOnFirstVisit = (
    { data }: ExecutedAction,
    { showWelcomeModal }: typeof memberDefault.initialState,
  ) => {
    const isFirstVisit = SessionValues.get('isFirstLogin') && !NavigationService.hasOpenedSchool();
    if (showWelcomeModal || !isFirstVisit || !data.isUseNetworkWidgetEnabled) return;
    // If the user has already opened another page, stay there.
    if (this.isCovered) return;
    NavigationService.resetToMainTab(app.main.network.self, { networkId: data.networkId });
  };

  actionHandlers = createHandlers(memberDefault, {
    loadScreenView: { done: this.openSchoolOnFirstVisit },
    finishSurvey: {
      done: () => confirmAdFreeWeek('screens.member.default'),
      error: this.showError,
    },
  });

  componentDidMount() {
    super.componentDidMount();
    if (isWelcomeOfferDue()) this.dispatch(updateShowWelcomeModal(true));
    // Some actions close the main tabs and open new ones. The new Home tab keeps the school of the old one.
    const former = this.props.pageStore.otherCopyState?.executedActions[memberDefault.types.loadScreenView]?.data;
    const networkId = this.navParams.networkId || former?.id || '';
    this.dispatch(memberDefault.actions.loadScreenViewAsync(this.props.userId ?? '', ENTITY_TYPE.MEMBER, networkId));
    this.stopSurveyListener = onSurveyCompleted(() => this.dispatch(memberDefault.actions.finishSurveyAsync()));
  }

  componentWillUnmount() {
    this.stopSurveyListener?.();
    super.componentWillUnmount();
  }

  render() {
    return <MemberHome navigation={this.props.navigation} tab={this.navParams.tab} />;
  }
}

export const HomeTab = connectScreen(memberDefault, MemberDefault);
