import { Fragment } from 'react';
import { RowAds } from '@/ads/RowAds';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import type { StickySection } from '@/ui/components/tabs/sections';
import { SeasonList, withPinnedHeaders } from '../../shared/schoolHome/SeasonList';
import { SportCard } from '../../shared/schoolHome/SportCard';
import type { SeasonRow, SeasonsViewModel } from '../../shared/schoolHome/seasons';

const TEXTS = 'screens.intramural.views.intramural';
/** The native ad follows this sport, counted from 1. `RowAds` compares the number with the number of leagues. */
const NATIVE_AD_ROW = 2;

const titleOf = ({ seasonName, year }: SeasonRow) =>
  t(`${TEXTS}.SeasonFullName`, { SeasonText: seasonName, Year: year });

interface IntramuralViewProps {
  viewModel: SeasonsViewModel;
  onSectionLayoutUpdated: (sections: StickySection<SeasonRow>[]) => void;
}

/** The sports and leagues of every season. */
function Seasons({ viewModel: { leagues: seasons }, onSectionLayoutUpdated }: IntramuralViewProps) {
  if (seasons === undefined) return null;
  if (!seasons?.length) return <EmptyState picture="sports" text={t(`${TEXTS}.NoSports`)} />;
  const sports = seasons.flatMap(season => season.seasonSportList ?? []);
  const leagueCount = sports.reduce((count, sport) => count + (sport.leagueList?.length ?? 0), 0);
  return (
    <SeasonList seasons={seasons} titleOf={titleOf} onSectionLayoutUpdated={onSectionLayoutUpdated}>
      {({ seasonSportList }) =>
        (seasonSportList ?? []).map(sport => (
          <Fragment key={sport.key}>
            <SportCard sport={sport} seasonText={t(`${TEXTS}.Season`)} />
            <RowAds row={sports.indexOf(sport) + 1} total={leagueCount} first={NATIVE_AD_ROW} />
          </Fragment>
        ))
      }
    </SeasonList>
  );
}

export const IntramuralView = withPinnedHeaders(Seasons, titleOf);
