import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon, Text } from '@/ui/kit';
import { MapPlace } from '../../facility/MapPlace';
import { ListHeader } from '../../schoolHome/ListHeader';
import type { SportEvent } from './records';

const TEXTS = 'screens.league.sportEvent';

/** How many teams an event takes, when and where it is, and what it is about. */
export function InfoView({ event }: { event: SportEvent }) {
  const { maxTeams, start, facility, surface, description } = event;
  return (
    <>
      <ListHeader text={t(`${TEXTS}.GameInfo`)} />
      <View style={styles.card}>
        <Fact icon="people-outline" text={maxTeams === 0 ? t(`${TEXTS}.Unlimited`) : String(maxTeams)} />
        <Fact icon="time-outline" text={`${start.date} ${start.time}`} />
        <MapPlace lat={facility?.lat} lon={facility?.lon} picture={facility?.location?.locationImgPathFull}>
          <Text style={styles.text}>{[facility?.name, surface?.name].filter(Boolean).join(',')}</Text>
        </MapPlace>
      </View>
      {!!description && (
        <>
          <ListHeader text={t(`${TEXTS}.Description`)} />
          <Text style={[styles.card, styles.description]}>{description}</Text>
        </>
      )}
    </>
  );
}

const Fact = ({ icon, text }: { icon: string; text: string }) => (
  <View style={styles.fact}>
    <Icon name={icon} muted style={styles.icon} />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: { backgroundColor: '#fff' },
  fact: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderBottomColor: '#eceef0',
  },
  icon: { fontSize: 22, width: 24, textAlign: 'center' },
  text: { flex: 1 },
  description: { padding: 12, lineHeight: 20 },
});
