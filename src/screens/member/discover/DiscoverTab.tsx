import { ScrollView, StyleSheet } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService, type RouteTarget } from '@/core/navigation/NavigationService';
import type { ParamsOf } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { DisplayViewType, switchNetwork } from '@/core/shownSchool';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { MenuCard } from '@/ui/components/lists/MenuCard';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { Icon, Pressable, Text } from '@/ui/kit';
import { searchHome } from './actions';

const { app } = Routes;
const TEXTS = 'screens.discover.searchhome';

/** The Discover tab of the member's home: a menu of the searches. */
class SearchHome extends PublicScreen<typeof searchHome> {
  readonly routeName = app.discover.searchHome;
  viewableStage = 1;
  actionHandlers = createHandlers(searchHome, {
    loadScreenView: { error: this.showError },
  });

  load = () => this.dispatch(searchHome.actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER));

  private open = <Route extends RouteTarget>(route: Route, ...params: ParamsOf<Route>) => {
    if (this.checkBeforeDoAction()) NavigationService.navigateToPage(route, ...params);
  };
  private openFitness = (networkId: string) => {
    const displayViewType = DisplayViewType.Fitness;
    this.dispatch(switchNetwork(networkId, displayViewType));
    this.open(app.main.network.self, { networkId, displayViewType });
  };

  render() {
    const { isExecuting, isDone } = this.progress('loadScreenView') ?? { isExecuting: true };
    if (isExecuting && !isDone) return <LoadingIndicator />;
    // If the load fails, only the entry for the school's fitness classes is missing.
    const network = this.props.localState.viewModel?.network;
    return (
      <ScrollView contentContainerStyle={styles.menu}>
        <Pressable style={styles.search} onPress={() => this.open(app.discover.searchAll)}>
          <Icon name="search" muted />
          <Text muted>{t(`${TEXTS}.Searchanything`)}</Text>
        </Pressable>
        <MenuCard
          icon="person"
          title={t(`${TEXTS}.Members`)}
          note={t(`${TEXTS}.Searchforsomeone`)}
          onPress={() => this.open(app.discover.searchMember)}
        />
        <MenuCard
          icon="people"
          title={t(`${TEXTS}.Teams`)}
          note={t(`${TEXTS}.Searchforateam`)}
          onPress={() => this.open(app.discover.searchTeam)}
        />
        <MenuCard
          icon="globe"
          title={t(`${TEXTS}.Network`)}
          note={t(`${TEXTS}.Searchforanetwork`)}
          onPress={() => this.open(app.discover.searchNetwork)}
        />
        {network?.fitnessEnabled && (
          <MenuCard
            icon="bicycle"
            title={t(`${TEXTS}.Fitness`)}
            note={t(`${TEXTS}.Searchforafitness`)}
            onPress={() => this.openFitness(network.id)}
          />
        )}
        {!AppConfig.IS_APP_UNDER_REVIEW && (
          <MenuCard
            icon="reader"
            title={t(`${TEXTS}.Payment`)}
            note={t(`${TEXTS}.Searchforapayment`)}
            onPress={() => this.open(app.me.myPayPackages)}
          />
        )}
      </ScrollView>
    );
  }
}

const styles = StyleSheet.create({
  menu: { padding: 10, gap: 8 },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 14,
    borderRadius: 8,
    backgroundColor: '#fff',
  },
});

export const DiscoverTab = connectScreen(searchHome, SearchHome);
