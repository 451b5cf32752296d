import { StyleSheet, View } from 'react-native';
import { FloatingVideo } from '@/ads/video/FloatingVideo';
import { LoginDoneNotificationModalView } from '@/ads/welcome/LoginDoneNotificationModalView';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { openLinkedPage } from '@/core/navigation/openLinkedPage';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import type { PromotionalBanner } from '@/core/session/session';
import type { DisplayViewType } from '@/core/shownSchool';
import { createHandlers, type ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { ErrorBoundary } from '@/ui/components/frame/ErrorBoundary';
import { BannerPicture } from '@/ui/components/media/BannerPicture';
import { Container, Image, Pressable } from '@/ui/kit';
import { SideBarDrawer } from '@/ui/sideBar/SideBarDrawer';
import { AppColors, AppStyles } from '@/ui/styles';
import { openSignIn } from '../../shared/member/MemberFrame';
import { BracketStrip } from '../../shared/schoolHome/BracketStrip';
import { openDiscoverIfNoSchool } from '../../shared/schoolHome/school';
import { NoSchoolYet } from '../NoSchoolYet';
import { type NetworkWidgetVm, networkWidget, type NetworkWidget as Widget } from './actions';
import { GridHeader } from './GridHeader';
import { openWidget } from './openWidget';
import { WidgetPages } from './WidgetPages';

interface NetworkWidgetProps {
  networkId: string;
  /** The widgets from the last reply, shown until they have loaded again. */
  lastShown?: NetworkWidgetVm;
  onNetworkViewSwitched: (displayViewType: DisplayViewType, selectedTab?: string) => void;
  promotionalBanner?: PromotionalBanner;
}

const NO_WIDGETS: Widget[] = [];

/** A school's own page: a grid of widgets, each of which opens something. */
class NetworkWidget extends PublicScreen<typeof networkWidget, NetworkWidgetProps> {
  readonly routeName = Routes.app.main.network.self;
  viewableStage = 1;
  private handleLoadError = (record: ExecutedAction) => {
    if (!openDiscoverIfNoSchool(record) && this.props.lastShown) this.displayError(record.error);
  };
  actionHandlers = createHandlers(networkWidget, { loadScreenView: { error: this.handleLoadError } });

  load = () => this.dispatch(networkWidget.actions.loadScreenViewAsync(this.props.networkId, ENTITY_TYPE.NETWORK));

  private press = (widget: Widget) => openWidget(widget, this.props.networkId, this.props.onNetworkViewSwitched);

  render() {
    const { userId, localState, networkId, promotionalBanner } = this.props;
    const school = localState.viewModel ?? this.props.lastShown;
    if (!school) {
      const load = this.progress('loadScreenView');
      return <NoSchoolYet userId={userId} hasAccess={this.hasAccess()} isGrid progress={load} onRetry={this.load} />;
    }

    const page = (openDrawer?: () => void) => (
      <Container>
        <Background picture={school.backgroundImage} />
        <GridHeader school={school} onBack={openDrawer ? undefined : openSignIn} onMenu={openDrawer} />
        <WidgetPages widgets={school.networkWidgetList ?? NO_WIDGETS} onPress={this.press} />
        {school.isMadnessEnabled && (
          <BracketStrip networkId={networkId} text={t('screens.network.networkWidget.madnessBracket')} height={64} />
        )}
        {promotionalBanner?.url && <Promotion banner={promotionalBanner} />}
        <FloatingVideo visible containerStyle={{ bottom: school.isMadnessEnabled ? 128 : 100 }} />
        <ErrorBoundary>
          <LoginDoneNotificationModalView />
        </ErrorBoundary>
      </Container>
    );
    return this.isGuest(userId) ? page() : <SideBarDrawer sourceScreen="widget">{page}</SideBarDrawer>;
  }
}

const Background = ({ picture }: { picture?: string | null }) => (
  <View style={StyleSheet.absoluteFill}>
    {picture ? <Image source={picture} contentFit="cover" style={StyleSheet.absoluteFill} /> : <BannerPicture />}
    <View style={[AppStyles.overlay, { backgroundColor: AppColors.brand.primary }]} />
  </View>
);

const Promotion = ({ banner }: { banner: PromotionalBanner }) => {
  const title = banner.title === '' ? t('screens.network.networkWidget.bannerTitle') : banner.title;
  return (
    <Pressable onPress={() => openLinkedPage({ ...banner, title })} aria-label={title}>
      <Image source={banner.image} contentFit="cover" style={{ height: 50 }} />
    </Pressable>
  );
};

export const NetworkWidgetScreen = connectScreen(networkWidget, NetworkWidget, session => ({
  promotionalBanner: session.promotionalBanner,
}));
