import { ScrollView, StyleSheet, View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService, type RouteTarget } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { Icon, Pressed, Text } from '@/ui/kit';
import { DisplayViewType, switchNetwork } from '@/ui/sideBar/actions';
import { AppColors } from '@/ui/styles';
import { searchHome } from './actions';

const { app } = Routes;
const TEXTS = 'screens.discover.searchhome';

/** The Discover tab of the member's home: a menu of the searches. */
class SearchHome extends PublicScreen<typeof searchHome.initialState> {
  readonly routeName = app.discover.searchHome;
  viewableStage = 1;
  actionHandlers = {
    [searchHome.types.loadScreenView]: { error: ({ error }: ExecutedAction) => this.displayError(error) },
  };

  componentDidMount() {
    super.componentDidMount();
    this.dispatch(searchHome.actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER));
  }

  private open = (route: RouteTarget, navParams?: object) => {
    if (this.checkBeforeDoAction()) NavigationService.navigateToPage(route, navParams);
  };
  private openFitness = (networkId: string) => {
    const displayViewType = DisplayViewType.Fitness;
    this.dispatch(switchNetwork(networkId, displayViewType));
    this.open(app.main.network.self, { networkId, displayViewType });
  };

  render() {
    const { isExecuting, isDone } = this.progress('loadScreenView') ?? { isExecuting: true };
    if (isExecuting && !isDone) return <LoadingIndicator />;
    // A load that failed hides the school's own entry only.
    const network = this.props.localState.viewModel?.network;
    return (
      <ScrollView contentContainerStyle={styles.menu}>
        <Pressed style={[styles.card, styles.search]} onPress={() => this.open(app.discover.searchAll)}>
          <Icon name="search" muted />
          <Text muted>{t(`${TEXTS}.Searchanything`)}</Text>
        </Pressed>
        <Entry
          icon="person"
          title={t(`${TEXTS}.Members`)}
          note={t(`${TEXTS}.Searchforsomeone`)}
          onPress={() => this.open(app.discover.searchMember)}
        />
        <Entry
          icon="people"
          title={t(`${TEXTS}.Teams`)}
          note={t(`${TEXTS}.Searchforateam`)}
          onPress={() => this.open(app.discover.searchTeam)}
        />
        <Entry
          icon="globe"
          title={t(`${TEXTS}.Network`)}
          note={t(`${TEXTS}.Searchforanetwork`)}
          onPress={() => this.open(app.discover.searchNetwork)}
        />
        {network?.fitnessEnabled && (
          <Entry
            icon="bicycle"
            title={t(`${TEXTS}.Fitness`)}
            note={t(`${TEXTS}.Searchforafitness`)}
            onPress={() => this.openFitness(network.id)}
          />
        )}
        {!AppConfig.IS_APP_UNDER_REVIEW && (
          <Entry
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

interface EntryProps {
  icon: string;
  title: string;
  note: string;
  onPress: () => void;
}

const Entry = ({ icon, title, note, onPress }: EntryProps) => (
  <Pressed style={styles.card} onPress={onPress}>
    <View style={[styles.icon, { backgroundColor: AppColors.brand.primary }]}>
      <Icon name={icon} style={{ fontSize: 24, color: '#fff' }} />
    </View>
    <View style={{ flex: 1, gap: 2 }}>
      <Text strong>{title}</Text>
      <Text note>{note}</Text>
    </View>
    <Icon name="chevron-forward" xs muted />
  </Pressed>
);

const styles = StyleSheet.create({
  menu: { padding: 10, gap: 8 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 68,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 8,
    backgroundColor: '#fff',
  },
  search: { minHeight: 48, gap: 8 },
  icon: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
});

export const SearchHomeScreen = connectScreen(searchHome, SearchHome, session => ({
  publicViewable: session.guestNetworkPublicViewable,
}));
