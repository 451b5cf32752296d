/*
 * Shows one event of a schedule with its start, subject, place and status. The whole row is a
 * single button, and the page it opens needs the event's `id` as well as its `leagueId`. Because
 * of `memo`, the row is rendered again only if it gets another `event` object or other `texts`, so
 * a changed event must come as a new object.
 */
import dayjs from 'dayjs';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { Pressable, Text, ThemeVariables } from '@/ui/kit';
import type { ScheduleTexts } from './GameRow';
import { PlaceLine } from './PlaceLine';
import type { ScheduleSportEventRow } from './records';
import { SportEventBadge } from './SportEventBadge';

/** An event of a sport without games. Opens the event's page. */
export const SportEventRow = memo(
  ({ event, texts = 'screens.intramural.views.schedule' }: { event: ScheduleSportEventRow; texts?: ScheduleTexts }) => {
    const { id, leagueId, sportName, leagueName } = event;
    // Parsed once and written in two parts, one above the other: a start at 14:30 gives "2:30" and
    // "PM".
    const start = dayjs(event.start);
    return (
      <Pressable
        style={styles.row}
        onPress={() => NavigationService.navigateToPage(Routes.app.league.sportEvent, { id, leagueId })}
      >
        {sportName && <Text note numberOfLines={1} style={styles.league}>{`${sportName} / ${leagueName}`}</Text>}
        <View style={styles.event}>
          <View style={styles.time}>
            <Text>{start.format('h:mm')}</Text>
            <Text note>{start.format('A')}</Text>
          </View>
          <View style={styles.subject}>
            <Text>{event.subject}</Text>
            <PlaceLine {...event} />
          </View>
          <SportEventBadge status={event.statusIndicator} texts={texts} />
        </View>
      </Pressable>
    );
  },
);

/**
 * The fixed width of `time` keeps the subjects of all rows aligned, whether the hour has one digit
 * or two.
 */
const styles = StyleSheet.create({
  row: { backgroundColor: '#fff', paddingHorizontal: 10, paddingBottom: 8, marginBottom: 6 },
  league: { paddingVertical: 6, borderBottomWidth: 1, borderBottomColor: ThemeVariables.listBorderColor },
  event: { flexDirection: 'row', alignItems: 'center', paddingTop: 8 },
  time: { width: 60, alignItems: 'center', borderRightWidth: 1, borderRightColor: ThemeVariables.listBorderColor },
  subject: { flex: 1, paddingHorizontal: 10 },
});
