import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Badge, Text } from '@/ui/kit';
import type { PickEmGame } from './records';

const TEXTS = 'screens.league.sportEvent';

/** Who meets whom; a tiebreaker that is over has its score beside the names. */
export function MatchLine({ game }: { game: PickEmGame }) {
  const { home, away, homeScore, awayScore, isTiebreaker, canPredict } = game;
  const score = (value: PickEmGame['homeScore']) => (isTiebreaker && !canPredict ? ` (${value ?? 'N/A'})` : '');
  return (
    <View style={styles.line}>
      <Text style={styles.team}>{`${home}${score(homeScore)}`}</Text>
      <View style={styles.middle}>
        {isTiebreaker && (
          <Badge square warning center>
            <Text>{t(`${TEXTS}.Tiebreaker`)}</Text>
          </Badge>
        )}
        <Text muted>{t(`${TEXTS}.VS`)}</Text>
      </View>
      <Text rightAlign style={styles.team}>{`${away}${score(awayScore)}`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  team: { flex: 1, fontWeight: '700' },
  middle: { alignItems: 'center', gap: 2 },
});
