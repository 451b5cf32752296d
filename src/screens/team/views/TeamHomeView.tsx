import { Fragment, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { RowAds } from '@/ads/RowAds';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import type { StickySection } from '@/ui/components/tabs/sections';
import { Text } from '@/ui/kit';
import { SeasonList, withPinnedHeaders } from '../../shared/schoolHome/SeasonList';
import { PlayoffButtons, type PlayoffLink } from '../../shared/schoolHome/schedule/PlayoffButtons';
import { SportEventRow } from '../../shared/schoolHome/schedule/SportEventRow';
import type { TeamScheduleDay, TeamScheduleViewModel } from '../records';
import { TeamGameRow } from './TeamGameRow';

const TEXTS = 'screens.team.views.home';
/** The native ad comes after this day of the schedule. */
const NATIVE_AD_ROW = 1;
const GAMES = [
  { list: 'regularGames', text: 'RegularGames' },
  { list: 'playoffGames', text: 'PlayoffGames' },
] as const;

type Day = TeamScheduleDay & { key: string };
const titleOf = ({ startDate }: Day) => startDate;

interface TeamHomeViewProps {
  viewModel: TeamScheduleViewModel;
  playoffList?: PlayoffLink[] | null;
  onSectionLayoutUpdated: (sections: StickySection<Day>[]) => void;
}

/** The team's games and events, day by day. */
function Days({ viewModel, playoffList, onSectionLayoutUpdated }: TeamHomeViewProps) {
  const { scheduleGames } = viewModel;
  const days = useMemo(() => (scheduleGames ?? []).map(day => ({ ...day, key: day.startDate })), [scheduleGames]);
  if (days.length === 0) return <EmptyState picture="games" text={t(`${TEXTS}.noGamesYet`)} />;
  return (
    <SeasonList
      seasons={days}
      titleOf={titleOf}
      onSectionLayoutUpdated={onSectionLayoutUpdated}
      above={<PlayoffButtons playoffs={playoffList} texts={TEXTS} />}
    >
      {(day, index) => (
        <>
          {GAMES.map(
            ({ list, text }) =>
              !!day[list]?.length && (
                <Fragment key={list}>
                  <Caption text={t(`${TEXTS}.${text}`)} />
                  {day[list].map(game => (
                    <TeamGameRow key={game.gameId} game={game} />
                  ))}
                </Fragment>
              ),
          )}
          {!!day.sportEvents?.length && <Caption text={t(`${TEXTS}.sportEvent`)} />}
          {day.sportEvents?.map(event => (
            <SportEventRow key={event.id} event={event} />
          ))}
          <RowAds row={index + 1} total={days.length} first={NATIVE_AD_ROW} />
        </>
      )}
    </SeasonList>
  );
}

export const TeamHomeView = withPinnedHeaders(Days, titleOf);

const Caption = ({ text }: { text: string }) => (
  <Text note style={styles.caption}>
    {text}
  </Text>
);

const styles = StyleSheet.create({ caption: { padding: 10, paddingBottom: 4, backgroundColor: '#fff' } });
