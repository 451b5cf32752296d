import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { FloatingVideo } from '@/ads/video/FloatingVideo';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { BracketBanner } from '@/images/BracketBanner';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { homeHeader } from '@/ui/components/tabs/HomeHeader';
import { SmartView } from '@/ui/components/tabs/SmartView';
import { SUB_TAB_BAR_HEIGHT, SubTabBar } from '@/ui/components/tabs/SubTabBar';
import { Button, Container, Title } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { SignUpDialog } from '../signUp/SignUpDialog';
import { answersOf, CLOSED_FORM } from '../signUp/signUp';
import { changeModalState, changeScreenState, madnessDetail } from './actions';
import { InfoTab } from './InfoTab';
import { Leaderboard } from './Leaderboard';

const { actions } = madnessDetail;
const { madness } = Routes.app;
const TEXTS = 'screens.madness.detail';
const HEADER_HEIGHT = 135;

/** One bracket challenge, with the standings of the member and of all others. */
class DetailScreen extends AuthorizedScreen<typeof madnessDetail> {
  readonly routeName = madness.detail;

  private showSignedUp = () => ToastHelper.success({ text: t(`${TEXTS}.SignUpSuccess`), position: 'center' });
  actionHandlers = createHandlers(madnessDetail, {
    loadScreenView: {
      // If the reply to a sign-up was lost, this load closes the dialog, because the member is signed up.
      done: (_load, { signUpModalObj: { show } }) =>
        this.props.localState.signUpModalObj.show && !show && this.showSignedUp(),
      // If the first load fails, the page shows the error itself.
      error: (record, { vm }) => vm && this.showError(record),
    },
    signUp: {
      done: this.showSignedUp,
      error: this.showError,
    },
  });

  load = () => {
    const { networkId, playoffId, id: madnessBracketId } = this.navParams;
    const entity = { entityType: ENTITY_TYPE.NETWORKMADNESS, entityId: networkId };
    this.dispatch(actions.loadScreenViewAsync({ networkId, madnessBracketId, playoffId, ...entity }));
  };
  private refresh = this.refreshBy(this.load);

  private change = (fields: Parameters<typeof changeModalState>[0]) => void this.dispatch(changeModalState(fields));
  private openSignUp = () =>
    this.change({ ...CLOSED_FORM, show: true, bracketName: this.props.localState.vm?.bracketName ?? '' });
  private closeSignUp = () => this.change(CLOSED_FORM);

  private signUp = () => {
    const { vm, signUpModalObj: form } = this.props.pageStore.state;
    if (!vm) return;
    if (!form.bracketName) this.change({ isValid: false });
    const answers = answersOf(form, vm, TEXTS);
    if (!answers) return;
    const { networkId, playoffId, id: madnessBracketId } = this.navParams;
    this.dispatch(actions.signUpAsync({ madnessBracketId, networkId, playoffId, memberId: vm.memberId, ...answers }));
  };

  private openBracket = () => {
    const { isSignedUp, networkMadnessBracketId: networkMadnessId, memberId } = this.props.localState.vm!;
    const { networkId } = this.navParams;
    if (isSignedUp) NavigationService.navigateToPage(madness.bracket, { networkId, networkMadnessId, memberId });
    else showAlert('', t(`${TEXTS}.Youhavennotsignedupyet`), [{ text: t('screens.base.ok') }]);
  };

  private renderTitle = () => {
    const { vm } = this.props.localState;
    if (!vm) return null;
    const { madnessBracketsName, isSignedUp, isGameStarted } = vm;
    return (
      <View style={styles.title}>
        <Title white numberOfLines={2} style={{ textAlign: 'center' }}>
          {madnessBracketsName}
        </Title>
        <View style={{ flexDirection: 'row', gap: 10 }}>
          {!isSignedUp && !isGameStarted && (
            <Button small warning onPress={this.openSignUp}>
              {t(`${TEXTS}.SignUp`)}
            </Button>
          )}
          {(isSignedUp || !isGameStarted) && (
            <Button small light onPress={this.openBracket}>
              {t(`${TEXTS}.ViewBracket`)}
            </Button>
          )}
        </View>
      </View>
    );
  };

  private renderSubTabs = () => {
    const { vm, screenState } = this.props.localState;
    const tabs = [
      { name: 'network', text: vm?.networkName || t(`${TEXTS}.Network`) },
      { name: 'all', text: t(`${TEXTS}.QuelvarisOverall`) },
    ];
    return (
      <SubTabBar
        wide
        tabs={tabs}
        active={screenState.selectSubTab === 'all' ? 1 : 0}
        onSelect={index => this.dispatch(changeScreenState({ selectSubTab: index ? 'all' : 'network' }))}
      />
    );
  };

  render() {
    const { vm, screenState, signUpModalObj } = this.props.localState;
    const load = this.progress('loadScreenView');
    const isRank = screenState.selectedTab === 'rank';
    const isOverall = screenState.selectSubTab === 'all';
    const Tab = isRank ? Leaderboard : InfoTab;
    return (
      <Container grayBg>
        <View style={{ flex: 1 }}>
          <SmartView
            {...homeHeader({
              title: vm?.madnessBracketsName,
              height: HEADER_HEIGHT,
              left: { icon: 'arrow-back', label: t('components.frame.back'), onPress: this.goBack },
            })}
            renderHeaderBackground={() => (
              <>
                <BracketBanner isWomens={vm?.bannerType === 1} />
                <View style={AppStyles.overlay} />
              </>
            )}
            renderCollapsableHeader={this.renderTitle}
            tabs={[
              { name: 'info', text: t(`${TEXTS}.Info`) },
              { name: 'rank', text: t(`${TEXTS}.Leaderboard`) },
            ]}
            selectedTab={screenState.selectedTab}
            onSelectTab={tab =>
              void this.dispatch(changeScreenState({ selectedTab: tab === 'rank' ? 'rank' : 'info' }))
            }
            headerScrollEnabled={!isRank || !vm}
            opensWithHeader
            customBarHeight={SUB_TAB_BAR_HEIGHT}
            renderCustomBar={this.renderSubTabs}
            onRefresh={vm ? this.refresh : undefined}
          >
            {/* Because of the key, each leaderboard starts at its top. */}
            {vm && <Tab key={isRank ? screenState.selectSubTab : 'info'} vm={vm} isOverall={isOverall} />}
            {!vm && load?.error && !load.isExecuting && <LoadFailure error={load.error} onRetry={this.load} />}
          </SmartView>
          {!vm && load?.isExecuting && <LoadingIndicator />}
        </View>
        <AdsUnit />
        <SignUpDialog
          form={signUpModalObj}
          texts={TEXTS}
          offersPrizes={vm?.enableAllowPellomarSendEmailOptInMadnessFeature}
          isBusy={this.progress('signUp')?.isExecuting}
          onChange={this.change}
          onSubmit={this.signUp}
          onClose={this.closeSignUp}
        />
        <FloatingVideo />
      </Container>
    );
  }
}

const styles = StyleSheet.create({
  title: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10, paddingTop: 16, paddingHorizontal: 44 },
});

export const MadnessDetailScreen = connectScreen(madnessDetail, DetailScreen);
