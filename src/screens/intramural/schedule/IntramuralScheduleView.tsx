import { t } from '@/i18n';
import type { Progress } from '@/ui/components/frame/Loaded';
import { ScheduleList } from '../../schoolHome/schedule/ScheduleList';
import { nextPage } from './filter';
import type { ScheduleViewModel } from './records';
import type { ScheduleControls } from './ScheduleControls';
import { ScheduleFilterDialog } from './ScheduleFilterDialog';
import { ScheduleSearch } from './ScheduleSearch';

interface IntramuralScheduleViewProps {
  viewModel: ScheduleViewModel;
  controls: ScheduleControls;
  /** The load of a further page. */
  loadingMore?: Progress;
}

const NO_DAYS: [] = [];

/** The games of the days that are searched for. */
export function IntramuralScheduleView({ viewModel, controls, loadingMore }: IntramuralScheduleViewProps) {
  const { scheduledGames, filter, calendarIndicators } = viewModel;
  return (
    <>
      <ScheduleList
        days={scheduledGames ?? NO_DAYS}
        emptyText={t('screens.intramural.views.schedule.noGame')}
        ListHeaderComponent={
          <ScheduleSearch filter={filter} calendarIndicators={calendarIndicators} controls={controls} />
        }
        hasMore={nextPage(viewModel) !== null}
        loadingMore={loadingMore}
        onLoadMore={controls.loadMore}
        keyboardShouldPersistTaps="handled"
      />
      <ScheduleFilterDialog viewModel={viewModel} controls={controls} />
    </>
  );
}
