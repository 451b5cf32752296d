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

/** The games of the days that are searched for. */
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
            {/* The games below are still those of the search before. */}
            {!search?.isAppendGames && <StepFailure progress={search} onRetry={() => controls.search({})} />}
          </View>
        }
        // A new search brings other days.
        hasMore={nextPage(viewModel) !== null && (!search?.isExecuting || search.isAppendGames)}
        loadingMore={search?.isAppendGames ? search : undefined}
        onLoadMore={controls.loadMore}
        keyboardShouldPersistTaps="handled"
      />
      <ScheduleFilterDialog viewModel={viewModel} controls={controls} />
    </>
  );
}
