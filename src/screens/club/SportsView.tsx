import { FirstItemAd } from '@/ads/RowAds';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import type { StickySection } from '@/ui/components/tabs/sections';
import { SeasonList, withPinnedHeaders } from '../shared/schoolHome/SeasonList';
import { SportCard } from '../shared/schoolHome/SportCard';
import type { SeasonRow, SeasonsViewModel } from '../shared/schoolHome/seasons';

const TEXTS = 'screens.components.sports';

const titleOf = ({ seasonName, year }: SeasonRow) =>
  t(`${TEXTS}.SeasonFullName`, { SeasonText: seasonName, Year: year });

interface SportsViewProps {
  viewModel: SeasonsViewModel;
  onSectionLayoutUpdated: (sections: StickySection<SeasonRow>[]) => void;
}

/** The club sports and their leagues, by season. */
function Seasons({ viewModel: { leagues: seasons }, onSectionLayoutUpdated }: SportsViewProps) {
  if (seasons === undefined) return null;
  if (!seasons?.length) return <EmptyState picture="sports" text={t(`${TEXTS}.NoSports`)} />;
  return (
    <SeasonList seasons={seasons} titleOf={titleOf} onSectionLayoutUpdated={onSectionLayoutUpdated}>
      {({ seasonSportList }, index) => (
        <>
          {(seasonSportList ?? []).map(sport => (
            <SportCard key={sport.key} sport={sport} seasonText={t(`${TEXTS}.Season`)} smallLogo />
          ))}
          <FirstItemAd index={index} />
        </>
      )}
    </SeasonList>
  );
}

export const SportsView = withPinnedHeaders(Seasons, titleOf);
