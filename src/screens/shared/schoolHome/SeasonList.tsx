import type { ReactNode } from 'react';
import { View } from 'react-native';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import type { StickySection } from '@/ui/components/tabs/sections';
import { useSections } from '@/ui/components/tabs/useSections';

interface SeasonListProps<Season extends { key: string }> {
  seasons: Season[];
  titleOf: (season: Season) => string;
  onSectionLayoutUpdated?: (sections: StickySection<Season>[]) => void;
  /** Stands over the first season. */
  above?: ReactNode;
  /** Draws what stands under a season's header. */
  children: (season: Season, index: number) => ReactNode;
}

/** Seasons, each under its header; where the headers stand is reported to the frame that pins them. */
export function SeasonList<Season extends { key: string }>({
  seasons,
  titleOf,
  onSectionLayoutUpdated,
  above,
  children,
}: SeasonListProps<Season>) {
  const { listProps, headerRef } = useSections(seasons, onSectionLayoutUpdated);
  return (
    <View {...listProps}>
      {above}
      {seasons.map((season, index) => (
        <View key={season.key} ref={headerRef(season.key)} collapsable={false}>
          <ListHeader text={titleOf(season)} />
          {children(season, index)}
        </View>
      ))}
    </View>
  );
}
