import { useState } from 'react';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { ApiService } from '@/core/api/ApiService';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import type { ScreenProps } from '@/core/screens/BaseComponent';
import { connectScreen } from '@/core/screens/connectScreen';
import { SessionValues } from '@/core/session/SessionValues';
import { type DisplayViewType, firstSchool, SCHOOL_WIDGETS } from '@/core/shownSchool';
import { splash } from '@/core/splash/splash';
import { createHandlers } from '@/core/store/slice';
import { findSchool } from '../shared/schoolHome/school';
import { networkDefault, switchNetworkView } from './actions';
import { homeOf } from './homes';
import { NoSchoolYet } from './NoSchoolYet';
import { NetworkWidgetScreen } from './networkWidget/NetworkWidgetScreen';

/** How the member's first school shows itself is known at once; another one is taken to do the same until it has come. */
const expectsGrid = (displayViewType?: DisplayViewType) =>
  !displayViewType && SessionValues.get('isPrimaryNetworkWidgetEnabled');

/** The Network tab: one school, as its grid of widgets or as one of its homes. */
class NetworkDefault extends PublicScreen<typeof networkDefault, { guestNetworkId: string }> {
  readonly routeName = Routes.app.main.network.self;
  viewableStage = 1;
  actionHandlers = createHandlers(networkDefault, {
    // Whoever has left their only school on another page stays there.
    loadScreenView: { error: record => this.props.navigation?.isFocused() !== false && findSchool(record) },
  });

  componentDidMount() {
    super.componentDidMount();
    const { networkId, displayViewType } = this.navParams;
    const shownNetworkId = this.isGuest(this.props.userId)
      ? this.props.guestNetworkId
      : this.props.pageStore.otherCopyState?.id;
    // A school's own app shows that school, until the member chooses another one; a choice names the home to show too.
    const isChosen = networkId && displayViewType !== undefined;
    this.open((isChosen && networkId) || shownNetworkId || firstSchool() || networkId || '', displayViewType);
  }

  componentDidUpdate(before: Readonly<ScreenProps<typeof networkDefault> & { guestNetworkId: string }>) {
    super.componentDidUpdate(before);
    const { isNetworkSwitching, id, displayViewType } = this.props.pageStore.state;
    if (isNetworkSwitching) this.open(id ?? '', displayViewType);
  }

  private open(networkId: string, displayViewType?: DisplayViewType) {
    if (!this.hasAccess()) return;
    this.dispatch(networkDefault.actions.loadScreenViewAsync(networkId, ENTITY_TYPE.NETWORK, displayViewType));
    if (expectsGrid(displayViewType)) {
      const entityId = networkId || SessionValues.get('primaryNetworkId');
      ApiService.prefetch(SCHOOL_WIDGETS, { entityId, entityType: ENTITY_TYPE.NETWORK });
    }
    this.dispatch(splash.actions.getUserColorAsync(networkId));
  }

  /** Repeats what has failed, unless another try is on its way already. The home that is shown keeps itself up to date. */
  load = () => {
    const last = this.props.pageStore.state.executedActions[networkDefault.types.loadScreenView];
    if (last?.error) this.open(last.entityId, last.displayViewType);
  };

  private switchView = (displayViewType: DisplayViewType, selectedTab?: string) => {
    this.dispatch(switchNetworkView(displayViewType, selectedTab));
    const { id, executedActions } = this.props.pageStore.state;
    const school = executedActions[networkDefault.types.loadScreenView]?.data;
    // The school may have switched its widget page on after this reply.
    if (!displayViewType && !school?.isUseNetworkWidgetEnabled) this.open(id ?? '', displayViewType);
  };
  private switchHome = (displayViewType: DisplayViewType) => this.switchView(displayViewType);

  render() {
    const { id, isNetworkSwitching, displayViewType, selectedTab, grid } = this.props.localState;
    const load = this.progress('loadScreenView');
    if (!load?.isDone || isNetworkSwitching) {
      return (
        <NoSchoolYet
          userId={this.props.userId}
          isAdmitted={this.hasAccess()}
          isGrid={expectsGrid(displayViewType)}
          progress={load}
          onRetry={this.load}
        />
      );
    }
    if (!displayViewType && load.data.isUseNetworkWidgetEnabled) {
      return (
        <NetworkWidgetScreen
          navigation={this.props.navigation}
          networkId={load.data.id}
          lastShown={grid?.id === load.data.id ? grid : undefined}
          onNetworkViewSwitched={this.switchView}
        />
      );
    }
    const Home = homeOf(displayViewType);
    return (
      <Home
        navigation={this.props.navigation}
        networkId={id}
        selectedTab={selectedTab}
        shownAsComponent
        isGridSchool={load.data.isUseNetworkWidgetEnabled}
        onNetworkViewSwitched={this.switchHome}
      />
    );
  }
}

const Tab = connectScreen(networkDefault, NetworkDefault, session => ({
  guestNetworkId: session.guestNetworkId,
}));

/** The tab reads the parameters it was created with; from then on only the actions that switch schools change it. */
export function NetworkScreen(props: { route?: object }) {
  const [route] = useState(props.route);
  return <Tab {...props} route={route} />;
}
