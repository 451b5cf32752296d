import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { IconRow } from '@/ui/components/lists/IconRow';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { MapPlace } from '@/ui/components/media/MapPlace';
import { Text } from '@/ui/kit';
import type { SportEvent } from '../event/records';

const TEXTS = 'screens.league.sportEvent';

/** How many teams an event takes, when and where it is, and what it is about. */
export function InfoView({ event }: { event: SportEvent }) {
  const { maxTeams, start, facility, surface, description } = event;
  return (
    <>
      <ListHeader text={t(`${TEXTS}.GameInfo`)} />
      <View style={styles.card}>
        <IconRow icon="people-outline" text={maxTeams === 0 ? t(`${TEXTS}.Unlimited`) : String(maxTeams)} />
        <IconRow icon="time-outline" text={`${start.date} ${start.time}`} />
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

const styles = StyleSheet.create({
  card: { backgroundColor: '#fff' },
  text: { flex: 1 },
  description: { padding: 12, lineHeight: 20 },
});
