import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { Badge, Pressable, Text } from '@/ui/kit';
import type { MemberEventRow } from '../../shared/member/records';
import { GameRow } from '../../shared/schoolHome/schedule/GameRow';
import { SportEventBadge } from '../../shared/schoolHome/schedule/SportEventBadge';

const { app } = Routes;
const TEXTS = 'screens.member.games';
const KINDS: Record<string, 'regularGames' | 'playoffGames' | 'sportEvent' | 'fitnessSession'> = {
  r: 'regularGames',
  o: 'playoffGames',
  e: 'sportEvent',
  c: 'fitnessSession',
};

/** An event, with its kind above it. */
export function EventRow({ event }: { event: MemberEventRow }) {
  const kind = event.appId.trim()[0] ?? '';
  const text = KINDS[kind];
  if (!text) return null;
  const id = event.appId.trim().slice(1);
  return (
    <View style={styles.row}>
      <Text xs muted style={styles.kind}>
        {t(`${TEXTS}.${text}`)}
      </Text>
      {kind === 'e' && <SportEvent event={event} id={id} />}
      {kind === 'c' && <Session event={event} id={id} />}
      {(kind === 'r' || kind === 'o') && <Game event={event} id={id} gameType={kind === 'o' ? 1 : 0} />}
    </View>
  );
}

interface BodyProps {
  event: MemberEventRow;
  id: string;
}

const Game = ({ event, id, gameType }: BodyProps & { gameType: number }) => (
  <GameRow
    game={{
      gameId: id,
      gameType,
      status: event.status,
      startTime: event.startTime,
      team1Name: event.team1Name ?? '',
      team1Logo: event.team1Logo,
      team1Result: event.team1Result ?? '-',
      team2Name: event.team2Name ?? '',
      team2Logo: event.team2Logo,
      team2Result: event.team2Result ?? '-',
    }}
  />
);

const SportEvent = ({ event, id }: BodyProps) => (
  <Pressable
    style={styles.body}
    onPress={() => NavigationService.navigateToPage(app.league.sportEvent, { id, leagueId: event.leagueId! })}
  >
    <Subject event={event} />
    <SportEventBadge status={event.status} texts={TEXTS} />
  </Pressable>
);

function Session({ event, id }: BodyProps) {
  const open = () => {
    const isReservation = (event.viewLink?.indexOf('reservation') ?? -1) > 0;
    NavigationService.navigateToPage(isReservation ? app.reservation.session : app.fitness.session, {
      networkId: event.schoolId!,
      sessionId: id,
    });
  };
  return (
    <Pressable style={styles.body} onPress={open}>
      <Subject event={event} />
      <SessionBadge status={event.status} registerStatus={event.registerStatus} />
    </Pressable>
  );
}

const Subject = ({ event }: { event: MemberEventRow }) => (
  <View style={{ flex: 1, gap: 2 }}>
    <Text>{event.subject}</Text>
    <Text note>{event.startTime}</Text>
  </View>
);

const OPEN = { text: 'open', badge: { success: true } } as const;
const SESSION_STATUSES = [
  { text: 'upcoming', badge: { grey: true } },
  OPEN,
  { text: 'waitlist', badge: { warning: true } },
  { text: 'full', badge: { danger: true } },
  { text: 'closed', badge: { grey: true } },
] as const;
const REGISTERED = { text: 'registered', badge: { success: true } } as const;

function SessionBadge({ status, registerStatus }: Pick<MemberEventRow, 'status' | 'registerStatus'>) {
  const { text, badge } = status === 2 && registerStatus === 1 ? REGISTERED : (SESSION_STATUSES[status] ?? OPEN);
  return (
    <Badge xs center {...badge}>
      <Text>{t(`${TEXTS}.${text}`)}</Text>
    </Badge>
  );
}

const styles = StyleSheet.create({
  row: { marginHorizontal: 10, marginBottom: 8, borderRadius: 8, backgroundColor: '#fff', overflow: 'hidden' },
  kind: { paddingHorizontal: 10, paddingTop: 8 },
  body: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10 },
});
