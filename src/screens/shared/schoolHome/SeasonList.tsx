import { type ComponentType, memo, type ReactNode } from 'react';
import { View } from 'react-native';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { useDeferredRows } from '@/ui/components/lists/useDeferredRows';
import type { StickySection } from '@/ui/components/tabs/sections';
import { useSections } from '@/ui/components/tabs/useSections';

/** The number of seasons that fill the screen. The others are rendered later. */
const FIRST_SEASONS = 5;

interface SeasonListProps<Season extends { key: string }> {
  seasons: Season[];
  titleOf: (season: Season) => string;
  onSectionLayoutUpdated?: (sections: StickySection<Season>[]) => void;
  /** Shown above the first season. */
  above?: ReactNode;
  /** Renders the content below a season's header. */
  children: (season: Season, index: number) => ReactNode;
}

/** Seasons with headers. The list reports where its headers are, so that the frame around it can pin them. */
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

/**
 * Adds the pinned header to a view with a `SeasonList`. Because of `memo`, the view isn't rendered again when its
 * headers have been measured.
 */
export const withPinnedHeaders = <Props extends object, Season>(
  View: ComponentType<Props>,
  titleOf: (season: Season) => string,
) =>
  Object.assign(memo(View), {
    renderSection: ({ data }: StickySection<Season>) => <ListHeader text={titleOf(data)} />,
  });
