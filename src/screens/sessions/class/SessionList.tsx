import { FirstItemAd } from '@/ads/RowAds';
import { PlaceHolder } from '@/ads/video/FloatingVideo';
import { t } from '@/i18n';
import type { Progress } from '@/ui/components/frame/Loaded';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { PagedList } from '@/ui/components/lists/PagedList';
import type { SessionArea } from '../records';
import { openSession, SessionRow } from '../SessionRow';
import type { ClassSessionListPage } from './actions';

interface SessionListProps {
  area: SessionArea;
  viewModel: ClassSessionListPage;
  loadingMore?: Progress;
  onLoadMore: () => void;
}

/** A class's sessions, each under its day. */
export function SessionList({ area, viewModel, loadingMore, onLoadMore }: SessionListProps) {
  const sessions = viewModel.sessionsList ?? [];
  return (
    <PagedList
      data={sessions}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item, index }) => (
        <>
          <ListHeader text={item.startDateStr ?? ''} />
          <SessionRow session={item} onPress={session => openSession(area, session)} />
          <FirstItemAd index={index} />
        </>
      )}
      ListEmptyComponent={<EmptyState text={t(`screens.${area}.views.sessionList.noSession`)} />}
      ListFooterComponent={<PlaceHolder />}
      hasMore={(viewModel.totalCount ?? 0) > sessions.length}
      loadingMore={loadingMore}
      onLoadMore={onLoadMore}
    />
  );
}
