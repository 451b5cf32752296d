import { type ComponentType, memo, type ReactNode } from 'react';
import { View } from 'react-native';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { useDeferredRows } from '@/ui/components/lists/useDeferredRows';
import type { StickySection } from '@/ui/components/tabs/sections';
import { useSections } from '@/ui/components/tabs/useSections';

/** Enough to fill the screen. */
const FIRST_SEASONS = 5;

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
  const shown = useDeferredRows(seasons, FIRST_SEASONS);
  const { listProps, headerRef } = useSections(shown, onSectionLayoutUpdated);
  return (
    <View {...listProps}>
      {above}
      {shown.map((season, index) => (
        <View key={season.key} ref={headerRef(season.key)} collapsable={false}>
          <ListHeader text={titleOf(season)} />
          {children(season, index)}
        </View>
      ))}
    </View>
  );
}

/** A view of such a list, with the header that its page pins. It is not drawn anew when the headers have been measured. */
export const pinned = <Props extends object, Season>(View: ComponentType<Props>, titleOf: (season: Season) => string) =>
  Object.assign(memo(View), {
    renderSection: ({ data }: StickySection<Season>) => <ListHeader text={titleOf(data)} />,
  });
