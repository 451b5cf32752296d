/*
 * Turns the days of a schedule into one flat list of rows, since a paged list knows no nesting.
 * `rowsOf` makes the rows, `renderRow` picks the component by a row's type, and the positions of
 * the day rows tell the list which ones to pin. With no rows and no `emptyText`, the list's empty
 * area stays blank.
 */
import { useMemo } from 'react';
import { AdsUnit } from '@/ads/AdsUnit';
import { PlaceHolder } from '@/ads/video/FloatingVideo';
import { type TextKey, t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { PagedList, type PagedListProps } from '@/ui/components/lists/PagedList';
import { Text } from '@/ui/kit';
import { GameRow, type ScheduleTexts } from './GameRow';
import type { ScheduleDay } from './records';
import { type Row, rowsOf } from './rows';
import { SportEventRow } from './SportEventRow';

/**
 * The list makes `data` and `renderItem` itself. The other properties are handed on last, so they
 * replace the defaults set here.
 */
interface ScheduleListProps extends Omit<PagedListProps<Row>, 'data' | 'renderItem'> {
  days: ScheduleDay[] | null;
  /** Shown if there are no games. Left out until that is known. */
  emptyText?: string;
  texts: ScheduleTexts;
}

/** Games and events by day. The header of the day stays visible while the user scrolls. */
export function ScheduleList({ days, emptyText, texts, ...list }: ScheduleListProps) {
  // Worked out again only for another `days` array. Games added to the same array in place
  // wouldn't appear.
  const rows = useMemo(() => rowsOf(days ?? []), [days]);
  // The positions of the headers in `rows`. For the rows day, caption, game, day, this is [0, 3].
  const dayRows = useMemo(() => rows.flatMap((row, index) => (row.type === 'day' ? [index] : [])), [rows]);
  return (
    <PagedList
      data={rows}
      renderItem={({ item }) => renderRow(item, texts)}
      keyExtractor={row => row.key}
      getItemType={row => row.type}
      stickyHeaderIndices={dayRows}
      ListEmptyComponent={emptyText ? <EmptyState picture="games" text={emptyText} /> : null}
      ListFooterComponent={<PlaceHolder />}
      {...list}
    />
  );
}

/**
 * The two pages spell some of their keys differently, so a caption's name can't be appended to
 * `texts` directly.
 */
const CAPTIONS = {
  'screens.intramural.views.schedule': {
    regularGames: 'regularGames',
    playoffGames: 'playoffGames',
    sportEvent: 'sportEvent',
  },
  'screens.league.views.schedule': {
    regularGames: 'RegularGames',
    playoffGames: 'PlayoffGames',
    sportEvent: 'sportEvent',
  },
} as const;

function renderRow(item: Row, texts: ScheduleTexts) {
  switch (item.type) {
    case 'day':
      return <ListHeader text={item.text} />;
    case 'caption':
      return (
        <Text note style={{ backgroundColor: '#fff', padding: 10 }}>
          {t(`${texts}.${CAPTIONS[texts][item.text]}` as TextKey)}
        </Text>
      );
    case 'game':
      return <GameRow game={item.game} texts={texts} />;
    case 'event':
      return <SportEventRow event={item.event} texts={texts} />;
    case 'ad':
      return <AdsUnit position={item.position} />;
  }
}
