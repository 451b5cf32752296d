import { useMemo } from 'react';
import { AdsUnit } from '@/ads/AdsUnit';
import { PlaceHolder } from '@/ads/video/FloatingVideo';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { PagedList, type PagedListProps } from '@/ui/components/lists/PagedList';
import { Text } from '@/ui/kit';
import { GameRow } from './GameRow';
import type { ScheduleDay } from './records';
import { type Row, rowsOf } from './rows';
import { SportEventRow } from './SportEventRow';

interface ScheduleListProps extends Omit<PagedListProps<Row>, 'data' | 'renderItem'> {
  days: ScheduleDay[];
  /** Stands in place of the games where there are none. */
  emptyText: string;
}

/** Games and events by day, under headers that stay in sight. */
export function ScheduleList({ days, emptyText, ...list }: ScheduleListProps) {
  const rows = useMemo(() => rowsOf(days), [days]);
  const dayRows = useMemo(() => rows.flatMap((row, index) => (row.type === 'day' ? [index] : [])), [rows]);
  return (
    <PagedList
      data={rows}
      renderItem={renderRow}
      keyExtractor={row => row.key}
      getItemType={row => row.type}
      stickyHeaderIndices={dayRows}
      ListEmptyComponent={<EmptyState picture="games" text={emptyText} />}
      ListFooterComponent={<PlaceHolder />}
      {...list}
    />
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
