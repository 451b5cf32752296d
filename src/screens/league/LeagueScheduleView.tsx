import { t } from '@/i18n';
import type { PagedListProps } from '@/ui/components/lists/PagedList';
import { PlayoffButtons, type PlayoffLink } from '../shared/schoolHome/schedule/PlayoffButtons';
import { ScheduleList } from '../shared/schoolHome/schedule/ScheduleList';
import type { ScheduleViewModel } from './records';

const TEXTS = 'screens.league.views.schedule';

interface LeagueScheduleViewProps
  extends Pick<PagedListProps<unknown>, 'loadingMore' | 'onLoadMore' | 'refreshing' | 'onRefresh'> {
  viewModel: ScheduleViewModel;
  playoffs?: PlayoffLink[] | null;
}

/** Buttons that open the league's playoffs, and all its games by day. */
export const LeagueScheduleView = ({
  viewModel: { scheduleGames, nextPage },
  playoffs,
  ...loads
}: LeagueScheduleViewProps) => (
  <ScheduleList
    days={scheduleGames}
    texts={TEXTS}
    emptyText={t(`${TEXTS}.NoGames`)}
    ListHeaderComponent={scheduleGames?.length ? <PlayoffButtons playoffs={playoffs} texts={TEXTS} /> : null}
    hasMore={nextPage !== null}
    {...loads}
  />
);
