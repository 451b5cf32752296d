import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { FloatingVideo, PlaceHolder } from '@/ads/video/FloatingVideo';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { messageOf } from '@/core/api/ApiError';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { TabFailure } from '@/ui/components/frame/TabFailure';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { homeHeader } from '@/ui/components/tabs/HomeHeader';
import { SmartView } from '@/ui/components/tabs/SmartView';
import type { StickySection } from '@/ui/components/tabs/sections';
import { AlertText, Container } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { handleSectionLayoutUpdated, sportDefault } from './actions';
import { SportHomeView, type SportSeasonRow } from './SportHomeView';

const HEADER_HEIGHT = 135;

/** The public page of one sport of a school. */
class SportDefault extends PublicScreen<typeof sportDefault> {
  readonly routeName = Routes.app.sport.self;
  viewableStage = 2;

  componentDidMount() {
    super.componentDidMount();
    // With `entity`, the server wouldn't count the visits of guests who may not see the page.
    this.dispatch(sportDefault.actions.loadScreenViewAsync(this.navParams.id, ENTITY_TYPE.SPORT));
  }

  load = () => this.dispatch(sportDefault.actions.loadViewModelAsync(this.navParams.id));

  private refresh = this.refreshBy(this.load);

  private pinHeaders = (sections: StickySection<SportSeasonRow>[]) =>
    void this.dispatch(handleSectionLayoutUpdated(sections));

  render() {
    const { viewModel, sport, sections } = this.props.localState;
    const load = this.progress('loadViewModel');
    const error = !load?.isExecuting && load?.error;
    return (
      <Container grayBg>
        <View style={{ flex: 1 }}>
          <SmartView
            {...homeHeader({
              title: sport.name,
              logo: sport.logo,
              height: HEADER_HEIGHT,
              left: { icon: 'arrow-back', label: t('components.frame.back'), onPress: this.goBack },
            })}
            sections={sections}
            renderSection={SportHomeView.renderSection}
            onRefresh={viewModel ? this.refresh : undefined}
          >
            {viewModel ? (
              <SportHomeView viewModel={viewModel} onSectionLayoutUpdated={this.pinHeaders} />
            ) : (
              <TabFailure load={load} onRetry={this.load} />
            )}
            <PlaceHolder />
          </SmartView>
          {viewModel && error && <ErrorBox text={messageOf(error)} />}
          {load?.isExecuting && <LoadingIndicator />}
        </View>
        <AdsUnit />
        <FloatingVideo visible />
      </Container>
    );
  }
}

/** Shows over the leagues that they could not be refreshed. */
const ErrorBox = ({ text }: { text: string }) => (
  <View pointerEvents="none" style={styles.center}>
    <View style={[AppStyles.toastContainer, AppStyles.dangerColor, { borderRadius: 8 }]}>
      <AlertText style={AppStyles.toastText}>{text}</AlertText>
    </View>
  </View>
);

const styles = StyleSheet.create({ center: { ...StyleSheet.absoluteFill, justifyContent: 'center' } });

export const SportScreen = connectScreen(sportDefault, SportDefault);
