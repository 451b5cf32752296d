import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { type ActionHandler, createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { type TextKey, t } from '@/i18n';
import { TabFailure } from '@/ui/components/frame/TabFailure';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { homeHeader } from '@/ui/components/tabs/HomeHeader';
import { SmartView } from '@/ui/components/tabs/SmartView';
import { Body, Button, Container, Footer } from '@/ui/kit';
import { gamesOf } from '../event/picks';
import type { SignUpTeamOption } from '../event/records';
import type { ReportedEvent } from '../reportEventTeamResult/actions';
import { AdminView } from './AdminView';
import { changeScreenState, sportEvent, switchSignUpEventModal, switchTab } from './actions';
import { EventTitle } from './EventTitle';
import { InfoView } from './InfoView';
import { PickEmView } from './PickEmView';
import { SignUpDialog } from './SignUpDialog';
import { TeamsView } from './TeamsView';

const { actions } = sportEvent;
const TEXTS = 'screens.league.sportEvent';

/** An event of a league whose teams play no games against each other. */
class SportEvent extends AuthorizedScreen<typeof sportEvent> {
  readonly routeName = Routes.app.league.sportEvent;

  /** One load covers all tabs. */
  get openTab() {
    return '';
  }
  load = () =>
    this.dispatch(actions.loadScreenViewAsync(this.navParams.leagueId, ENTITY_TYPE.LEAGUE, this.navParams.id));
  private refresh = this.refreshBy(this.load);

  /** Loads the page again after saving, because teammates may have saved something, too. */
  private saveHandlers = (text: TextKey): ActionHandler => ({
    done: () => {
      ToastHelper.success({ text: t(text), position: 'center', duration: 1000 });
      this.load();
    },
    error: this.showError,
  });
  private predictionHandlers = this.saveHandlers(`${TEXTS}.PredictionSaved`);
  actionHandlers = createHandlers(sportEvent, {
    // If the first load fails, the page shows the error by itself.
    loadScreenView: { error: (record, { viewModel }) => viewModel && this.showError(record) },
    signUpEventWithTeam: this.saveHandlers(`${TEXTS}.SignUpSuccess`),
    predictPickEm: {
      ...this.predictionHandlers,
      done: (record, state) => {
        // If the user has changed picks during the save, save again.
        if (Object.keys(state.screenState.pickemWinnerDic).length) this.savePicks();
        else this.predictionHandlers.done?.(record, state);
      },
    },
  });

  private selectTab = (tab: string) => void this.dispatch(switchTab(tab));
  private openSignUp = () => void this.dispatch(switchSignUpEventModal(true));
  private closeSignUp = () => void this.dispatch(switchSignUpEventModal(false));
  private signUp = ({ leagueId, teamId, stagStartTimeId }: SignUpTeamOption) =>
    void this.dispatch(actions.signUpEventWithTeamAsync(leagueId, this.navParams.id, teamId, stagStartTimeId));

  private pick = (key: string, value: string) => {
    const { pickemWinnerDic } = this.props.pageStore.state.screenState;
    this.dispatch(changeScreenState({ pickemWinnerDic: { ...pickemWinnerDic, [key]: value } }));
  };
  private showAll = (showAll: boolean) => void this.dispatch(changeScreenState({ showAll }));
  private savePicks = () => {
    const { viewModel, screenState } = this.props.pageStore.state;
    const { leagueId, id } = viewModel!.sportEvent;
    this.dispatch(
      actions.predictPickEmAsync({
        leagueId,
        sportEventId: id,
        eventTeamId: viewModel!.currentUserEventTeamId,
        pickEmGameWinner: screenState.pickemWinnerDic,
      }),
    );
  };

  private enterResult = () => {
    const { sportEvent, resultType, enterResultTeam } = this.props.localState.viewModel!;
    const { leagueId, id: sportEventId } = this.navParams;
    const viewModel: ReportedEvent = {
      leagueId,
      sportEventId,
      eventSubject: sportEvent.subject,
      resultType,
      needEnterResultTeam: enterResultTeam!,
    };
    NavigationService.navigateToPage(Routes.app.team.reportEventTeamResult, { viewModel });
  };

  private renderTab() {
    const { viewModel, selectedTab, screenState } = this.props.localState;
    if (!viewModel) return null;
    if (selectedTab === 'info') return <InfoView event={viewModel.sportEvent} />;
    if (selectedTab === 'adminRef') return <AdminView viewModel={viewModel} leagueId={this.navParams.leagueId} />;
    if (selectedTab === 'teams') return <TeamsView viewModel={viewModel} />;
    return <PickEmView viewModel={viewModel} state={screenState} onPick={this.pick} onShowAll={this.showAll} />;
  }

  private renderFooter() {
    const { viewModel, selectedTab } = this.props.localState;
    const canSignUp = !!viewModel?.sportEventSignUpTeams?.length;
    const canSave =
      selectedTab === 'pickEm' &&
      !!viewModel?.currentUserInThisEvent &&
      !!viewModel.currentUserCanEdit &&
      gamesOf(viewModel).some(game => game.canPredict);
    const canReport = !canSignUp && !!viewModel?.showEnterResult && !!viewModel.enterResultTeam?.teamId;
    if (!canSignUp && !canReport && !canSave) return null;
    // The footer lies over the page, so that the content doesn't move when another tab has no footer.
    return (
      <Footer withPadding style={styles.footer}>
        <Body>
          {canSignUp && (
            <Button full primary onPress={this.openSignUp}>
              {t(`${TEXTS}.SignUp`)}
            </Button>
          )}
          {canReport && (
            <Button full primary onPress={this.enterResult}>
              {t(`${TEXTS}.enterResult`)}
            </Button>
          )}
          {canSave && (
            <LoadingButton
              full
              primary
              isLoading={this.progress('predictPickEm')?.isExecuting}
              onPress={this.savePicks}
            >
              {t(`${TEXTS}.Save`)}
            </LoadingButton>
          )}
        </Body>
      </Footer>
    );
  }

  render() {
    const { viewModel, selectedTab, showSignUpModal } = this.props.localState;
    const load = this.progress('loadScreenView');
    const event = viewModel?.sportEvent;
    const teamsToSignUp = viewModel?.sportEventSignUpTeams ?? [];
    const tabs = [
      { name: 'info', text: t(`${TEXTS}.Info`) },
      ...(viewModel?.isPickEmSport ? [{ name: 'pickEm', text: t(`${TEXTS}.PickEm`) }] : []),
      { name: 'teams', text: t(`${TEXTS}.Teams`) },
      ...(viewModel?.isAdmin || viewModel?.isOfficialCanEdit
        ? [{ name: 'adminRef', text: t(`${TEXTS}.adminRef`) }]
        : []),
    ];
    return (
      <Container grayBg>
        <View style={{ flex: 1 }}>
          <SmartView
            {...homeHeader({
              title: event?.subject,
              left: { icon: 'arrow-back', label: t('components.frame.back'), onPress: this.goBack },
            })}
            renderCollapsableHeader={() => event && <EventTitle event={event} logo={viewModel.logo} />}
            tabs={tabs}
            selectedTab={selectedTab}
            onSelectTab={this.selectTab}
            onRefresh={viewModel ? this.refresh : undefined}
          >
            {this.renderTab()}
            <View style={styles.footerRoom} />
            {!viewModel && <TabFailure load={load} onRetry={this.load} />}
          </SmartView>
          {this.renderFooter()}
          {load?.isExecuting && <LoadingIndicator />}
        </View>
        <AdsUnit />
        <SignUpDialog
          visible={showSignUpModal && teamsToSignUp.length > 0}
          teams={teamsToSignUp}
          isBusy={this.progress('signUpEventWithTeam')?.isExecuting}
          onChoose={this.signUp}
          onClose={this.closeSignUp}
        />
      </Container>
    );
  }
}

const styles = StyleSheet.create({
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  footerRoom: { height: 80 },
});

export const SportEventScreen = connectScreen(sportEvent, SportEvent);
