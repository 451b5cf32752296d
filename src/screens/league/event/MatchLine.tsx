import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Badge, Text } from '@/ui/kit';
import type { PickEmGame } from './records';

const TEXTS = 'screens.league.sportEvent';

/** The two teams of a game. After a tiebreaker, each team has its score behind its name. */
export function MatchLine({ game, isOver }: { game: PickEmGame; isOver?: boolean }) {
  const { home, away, homeScore, awayScore, isTiebreaker } = game;
  const score = (value: PickEmGame['homeScore']) => (isTiebreaker && isOver ? ` (${value ?? 'N/A'})` : '');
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
