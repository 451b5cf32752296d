import { useMemo } from 'react';
import { AdsUnit } from '@/ads/AdsUnit';
import { PlaceHolder } from '@/ads/FloatingVideo';
import { t } from '@/i18n';
import type { Progress } from '@/ui/components/frame/Loaded';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Text } from '@/ui/kit';
import { ListHeader } from '../../schoolHome/ListHeader';
import { GameRow } from '../../schoolHome/schedule/GameRow';
import { SportEventRow } from '../../schoolHome/schedule/SportEventRow';
import { nextPage } from './filter';
import type { ScheduleViewModel } from './records';
import { type Row, rowsOf } from './rows';
import type { ScheduleControls } from './ScheduleControls';
import { ScheduleFilterDialog } from './ScheduleFilterDialog';
import { ScheduleSearch } from './ScheduleSearch';

interface IntramuralScheduleViewProps {
  viewModel: ScheduleViewModel;
  controls: ScheduleControls;
  /** The load of a further page. */
  loadingMore?: Progress;
}

/** The games of the days that are searched for, under headers that stay in sight. */
export function IntramuralScheduleView({ viewModel, controls, loadingMore }: IntramuralScheduleViewProps) {
  const { scheduledGames, filter, calendarIndicators } = viewModel;
  const rows = useMemo(() => rowsOf(scheduledGames ?? []), [scheduledGames]);
  const dayRows = useMemo(() => rows.flatMap((row, index) => (row.type === 'day' ? [index] : [])), [rows]);
  return (
    <>
      <PagedList
        data={rows}
        renderItem={renderRow}
        keyExtractor={row => row.key}
        getItemType={row => row.type}
        stickyHeaderIndices={dayRows}
        ListHeaderComponent={
          <ScheduleSearch filter={filter} calendarIndicators={calendarIndicators} controls={controls} />
        }
        ListEmptyComponent={<EmptyState picture="games" text={t('screens.intramural.views.schedule.noGame')} />}
        ListFooterComponent={<PlaceHolder />}
        hasMore={nextPage(viewModel) !== null}
        loadingMore={loadingMore}
        onLoadMore={controls.loadMore}
        keyboardShouldPersistTaps="handled"
      />
      <ScheduleFilterDialog viewModel={viewModel} controls={controls} />
    </>
  );
}

function renderRow({ item }: { item: Row }) {
  switch (item.type) {
    case 'day':
      return <ListHeader text={item.text} />;
    case 'caption':
      return (
        <Text note style={{ backgroundColor: '#fff', padding: 10 }}>
          {t(`screens.intramural.views.schedule.${item.text}`)}
        </Text>
      );
    case 'game':
      return <GameRow game={item.game} />;
    case 'event':
      return <SportEventRow event={item.event} />;
    case 'ad':
      return <AdsUnit position={item.position} />;
  }
}
