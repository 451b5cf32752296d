import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { Pressable, Text, ThemeVariables } from '@/ui/kit';
import type { TeamEventSummary } from '../../shared/member/records';
import { SportEventBadge, sportEventColor } from '../../shared/schoolHome/schedule/SportEventBadge';
import { clockTime, mediumDate } from './moments';
import { SectionHeader } from './SectionHeader';

interface EventSectionProps {
  event?: TeamEventSummary | null;
  isNext?: boolean;
}

/** The next or the last event of a team that plays no games. */
export function EventSection({ event, isNext = false }: EventSectionProps) {
  if (!event || !(event.eventId > 0)) return null;
  const { eventId, leagueId, eventDateTime, status } = event;
  const [clock, half] = clockTime(eventDateTime);
  return (
    <Pressable
      onPress={() => NavigationService.navigateToPage(Routes.app.league.sportEvent, { id: eventId, leagueId })}
      style={[styles.section, isNext && styles.next]}
    >
      <SectionHeader title={t(isNext ? 'screens.member.teams.upcomingEvent' : 'screens.member.teams.previousEvent')}>
        <Text note>{mediumDate(eventDateTime)}</Text>
      </SectionHeader>
      <View style={styles.line}>
        <View style={[styles.bar, { backgroundColor: sportEventColor(status) }]} />
        <View style={styles.time}>
          <Text>{clock}</Text>
          <Text note>{half}</Text>
        </View>
        <View style={styles.subject}>
          <Text numberOfLines={2}>{event.eventSubject}</Text>
          <Text note numberOfLines={1}>
            {event.eventLocation}
          </Text>
        </View>
        <SportEventBadge status={status} texts="screens.member.teams" />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  section: { padding: 12, paddingTop: 6, borderTopWidth: 1, borderTopColor: ThemeVariables.listBorderColor },
  next: { backgroundColor: '#f7f9fb' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bar: { width: 5, height: 40, borderRadius: 3 },
  time: { width: 60, alignItems: 'center' },
  subject: { flex: 1, gap: 2 },
});
