import { Fragment, useCallback, useMemo } from 'react';
import { View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { AppConfig } from '@/core/AppConfig';
import { BANNER_ADS_FREQUENCY } from '@/core/AppValues';
import { isoDay, shortDate } from '@/core/utils/dates';
import { t } from '@/i18n';
import type { Progress } from '@/ui/components/frame/Loaded';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import type { StickySection } from '@/ui/components/tabs/sections';
import { useSections } from '@/ui/components/tabs/useSections';
import type { ClassSessionSummary, SessionArea, SessionScheduleViewModel } from '../records';
import { openSession, SessionRow } from '../SessionRow';
import { SearchBy } from './filter';
import type { ScheduleControls } from './ScheduleControls';
import { ScheduleSearch } from './ScheduleSearch';

interface SessionScheduleViewProps {
  area: SessionArea;
  viewModel: SessionScheduleViewModel;
  /** The school's own word for its classes. */
  className: string;
  controls: ScheduleControls;
  /** The progress of the search. */
  search?: Progress;
  onSectionLayoutUpdated: (sections: StickySection[]) => void;
}

/** The sessions of a day or of a range of days, and the controls that choose them. */
export function SessionScheduleView({ area, viewModel, className, controls, ...props }: SessionScheduleViewProps) {
  const { search, onSectionLayoutUpdated } = props;
  const days = useMemo(() => daysOf(viewModel), [viewModel]);
  const { listProps, headerRef } = useSections(days, onSectionLayoutUpdated);
  const isRange = viewModel.filter.chooseDateType === SearchBy.DateRange;
  const renderSessions = () => {
    // The sessions that were found before don't match the filter, so show only the error.
    if (search?.error && !search.isExecuting) {
      return <LoadFailure error={search.error} onRetry={() => controls.search()} />;
    }
    if (days.length > 0) {
      return days.map(({ key, sessions, rowsBefore }) => (
        <View key={key} ref={isRange ? headerRef(key) : undefined} collapsable={false}>
          {isRange && <ListHeader text={key} />}
          <Rows area={area} sessions={sessions} rowsBefore={rowsBefore} />
        </View>
      ));
    }
    if (search?.isExecuting) return null;
    return <EmptyState picture="games" text={t(`screens.${area}.views.schedule.noSession`)} />;
  };
  return (
    <View {...listProps}>
      <ScheduleSearch area={area} viewModel={viewModel} className={className} controls={controls} />
      {/* Names the chosen day, because the strip of days may show another week. */}
      {!isRange && <ListHeader text={shortDate(viewModel.filter.currentDay)} />}
      {renderSessions()}
    </View>
  );
}

/** The pinned header of a day. */
SessionScheduleView.renderSection = ({ key }: StickySection) => <ListHeader text={key} />;

/** The days to show, each with the number of rows above it. */
function daysOf({ scheduledSessionsList, filter }: SessionScheduleViewModel) {
  let rows = 0;
  return (scheduledSessionsList ?? [])
    .filter(({ startDate, sessionsList }) => {
      const isChosen = filter.chooseDateType === SearchBy.DateRange || isoDay(startDate) === filter.currentDay;
      return isChosen && sessionsList?.length;
    })
    .map(({ startDate, sessionsList }) => {
      const rowsBefore = rows;
      const sessions = sessionsList ?? [];
      rows += sessions.length;
      return { key: startDate, sessions, rowsBefore };
    });
}

interface RowsProps {
  area: SessionArea;
  sessions: ClassSessionSummary[];
  /** The number of rows on earlier days. The places of the ads depend on it. */
  rowsBefore: number;
}

function Rows({ area, sessions, rowsBefore }: RowsProps) {
  const open = useCallback((session: ClassSessionSummary) => openSession(area, session), [area]);
  return sessions.map((session, index) => {
    const row = rowsBefore + index + 1;
    return (
      <Fragment key={session.id}>
        <SessionRow session={session} onPress={open} />
        {row === 1 && <AdsUnit position="Native" />}
        {!AppConfig.IS_PREMIUM_APP && row % BANNER_ADS_FREQUENCY === 0 && <AdsUnit position="Content" />}
      </Fragment>
    );
  });
}
