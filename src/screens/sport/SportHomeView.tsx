import { View } from 'react-native';
import { FirstItemAd } from '@/ads/RowAds';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import type { StickySection } from '@/ui/components/tabs/sections';
import { LeagueRow } from '../shared/schoolHome/LeagueRow';
import { SeasonList, withPinnedHeaders } from '../shared/schoolHome/SeasonList';
import type { LeagueRow as League } from '../shared/schoolHome/seasons';

export interface SportSeasonRow {
  key: string;
  seasonName: string;
  year: number | string;
  leagueList: League[] | null;
}
export interface SportHome {
  /** The seasons. The server calls them leagues. */
  leagues?: SportSeasonRow[] | null;
}

const TEXTS = 'screens.sport.views.home';

const titleOf = ({ seasonName, year }: SportSeasonRow) =>
  t(`${TEXTS}.SeasonFullName`, { SeasonText: seasonName, Year: year });

interface SportHomeViewProps {
  viewModel: SportHome;
  onSectionLayoutUpdated: (sections: StickySection<SportSeasonRow>[]) => void;
}

/** The leagues of one sport, by season. */
function Seasons({ viewModel: { leagues: seasons }, onSectionLayoutUpdated }: SportHomeViewProps) {
  if (seasons === undefined) return null;
  if (!seasons?.length) return <EmptyState text={t(`${TEXTS}.NoLeagues`)} />;
  return (
    <SeasonList seasons={seasons} titleOf={titleOf} onSectionLayoutUpdated={onSectionLayoutUpdated}>
      {({ leagueList }, index) => (
        <>
          <View style={{ backgroundColor: '#fff' }}>
            {(leagueList ?? []).map(league => (
              <LeagueRow key={league.id} league={league} seasonText={t(`${TEXTS}.Season`)} />
            ))}
          </View>
          <FirstItemAd index={index} />
        </>
      )}
    </SeasonList>
  );
}

export const SportHomeView = withPinnedHeaders(Seasons, titleOf);
