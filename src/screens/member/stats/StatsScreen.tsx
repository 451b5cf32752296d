import { ScrollView } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { PlaceHolder } from '@/ads/FloatingVideo';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { BarChart } from '@/ui/components/charts/BarChart';
import { DonutChart } from '@/ui/components/charts/DonutChart';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { PullToRefresh } from '@/ui/components/lists/PullToRefresh';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { MemberRecord } from '../MemberRecord';
import { memberStats } from './actions';
import { gameShares, performances } from './figures';
import { Performance } from './Performance';
import { StatsCard } from './StatsCard';
import { Trophies } from './Trophies';

const { actions, types } = memberStats;

/** The member's record in sports. */
class Stats extends AuthorizedScreen<typeof memberStats.initialState> {
  readonly routeName = Routes.app.main.home;
  private showRefreshError = ({ error }: ExecutedAction, { stats }: typeof memberStats.initialState) => {
    if (stats) this.displayError(error);
  };
  actionHandlers = { [types.loadGameStats]: { error: this.showRefreshError } };

  componentDidMount() {
    super.componentDidMount();
    this.dispatch(actions.loadScreenViewAsync(this.props.userId!, ENTITY_TYPE.MEMBER));
    this.load();
  }
  private load = () => this.dispatch(actions.loadGameStatsAsync(this.props.userId!));

  render() {
    const { stats } = this.props.localState;
    const load = this.progress('loadGameStats');
    if (!stats) return load?.error ? <LoadFailure error={load.error} onRetry={this.load} /> : <LoadingIndicator />;
    const sports = stats.memberSportStandingList ?? [];
    return (
      <PullToRefresh refreshing={!!load?.isExecuting} onRefresh={this.load}>
        {refreshControl => (
          <ScrollView refreshControl={refreshControl} contentContainerStyle={{ paddingBottom: 16 }}>
            <StatsCard title={t('screens.member.stats.record')}>
              <MemberRecord standing={stats.memberStanding} texts="screens.member.stats" />
            </StatsCard>
            <Trophies trophies={stats.memberTrophyList ?? []} />
            <Performance standing={stats.memberStanding} />
            {sports.length > 0 && (
              <StatsCard>
                <DonutChart title={t('screens.member.stats.gamesPlayed')} slices={gameShares(sports)} />
              </StatsCard>
            )}
            <AdsUnit position="Native" />
            {sports.length > 0 && (
              <StatsCard>
                <BarChart title={t('screens.member.stats.gamePerformance')} bars={performances(sports)} />
              </StatsCard>
            )}
            <PlaceHolder />
          </ScrollView>
        )}
      </PullToRefresh>
    );
  }
}

export const StatsScreen = connectScreen(memberStats, Stats);
