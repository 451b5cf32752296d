import { View } from 'react-native';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { StepFailure } from '@/ui/components/frame/StepFailure';
import { ScheduleList } from '../../shared/schoolHome/schedule/ScheduleList';
import { nextPage } from './filter';
import type { ScheduleViewModel } from './records';
import type { ScheduleControls } from './ScheduleControls';
import { ScheduleFilterDialog } from './ScheduleFilterDialog';
import { ScheduleSearch } from './ScheduleSearch';

interface IntramuralScheduleViewProps {
  viewModel: ScheduleViewModel;
  controls: ScheduleControls;
  /** The newest search, or the load of a further page. */
  search?: ExecutedAction<any, { isAppendGames?: boolean }>;
}

const NO_DAYS: [] = [];
const header = { paddingHorizontal: 10, backgroundColor: '#fff' };

/** The controls of the schedule, and the games of the days that the user has searched for. */
export function IntramuralScheduleView({ viewModel, controls, search }: IntramuralScheduleViewProps) {
  const { scheduledGames, filter, calendarIndicators } = viewModel;
  const isAnswered = !search?.isExecuting && !search?.error;
  return (
    <>
      <ScheduleList
        days={scheduledGames ?? NO_DAYS}
        texts="screens.intramural.views.schedule"
        emptyText={isAnswered ? t('screens.intramural.views.schedule.noGame') : undefined}
        ListHeaderComponent={
          <View style={header}>
            <ScheduleSearch filter={filter} calendarIndicators={calendarIndicators} controls={controls} />
            {/* After a failed search, the list still shows the games of the search before. */}
            {!search?.isAppendGames && <StepFailure progress={search} onRetry={() => controls.search({})} />}
          </View>
        }
        // While a new search is running, load no more pages of the old one.
        hasMore={nextPage(viewModel) !== null && (!search?.isExecuting || search.isAppendGames)}
        loadingMore={search?.isAppendGames ? search : undefined}
        onLoadMore={controls.loadMore}
        keyboardShouldPersistTaps="handled"
      />
      <ScheduleFilterDialog viewModel={viewModel} controls={controls} />
    </>
  );
}
