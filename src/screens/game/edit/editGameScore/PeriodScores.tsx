import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { overtimesOf, periodKey, type ScoreEdits } from '@/offline/edits/finalScore';
import type { GamePeriods, PeriodDetail, Side } from '@/offline/gameRecord';
import { Button, Icon, Pressable, Text } from '@/ui/kit';
import { wholeNumber } from '../numbers';
import { periodLabel } from '../periods';
import { ScoreRow } from '../ScoreRow';

const TEXTS = 'screens.game.editGameScore';

interface PeriodScoresProps {
  /** The periods, including the user's edits. */
  periods: PeriodDetail[];
  gamePeriods?: GamePeriods | null;
  edits: ScoreEdits;
  onChange: (edits: ScoreEdits) => void;
}

/** The scores of the periods, which a tap on the title shows or hides. They don't change the game's own score. */
export function PeriodScores({ periods, gamePeriods, edits, onChange }: PeriodScoresProps) {
  const [isOpen, setOpen] = useState(false);
  const { length: overtimes } = overtimesOf(periods);
  const type = (period: PeriodDetail, side: Side, text: string) => {
    const { periodScores } = edits;
    const typed = { ...periodScores?.[periodKey(period)], [`team${side}Score`]: wholeNumber(text) };
    onChange({ periodScores: { ...periodScores, [periodKey(period)]: typed } });
  };
  return (
    <View style={styles.card}>
      <Pressable aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.title}>
        <Text strong style={{ flex: 1 }}>
          {t(`${TEXTS}.periods`)}
        </Text>
        <Icon name={isOpen ? 'chevron-down' : 'chevron-forward'} xs muted />
      </Pressable>
      {isOpen && (
        <>
          {periods.map(period => (
            <ScoreRow
              key={periodKey(period)}
              label={periodLabel(period, gamePeriods, TEXTS)}
              placeholder="-"
              values={[String(period.team1Score ?? ''), String(period.team2Score ?? '')]}
              onChange={(side, text) => type(period, side, text)}
            />
          ))}
          <View style={styles.buttons}>
            <Button full primary onPress={() => onChange({ overtimes: overtimes + 1 })} style={{ flex: 1 }}>
              <Icon name="add" />
              <Text>{t(`${TEXTS}.addOvertime`)}</Text>
            </Button>
            {overtimes > 0 && (
              <Button full danger onPress={() => onChange({ overtimes: overtimes - 1 })} style={{ flex: 1 }}>
                <Icon name="remove" />
                <Text>{t(`${TEXTS}.removeOvertime`)}</Text>
              </Button>
            )}
          </View>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: 8, backgroundColor: '#fff' },
  title: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingHorizontal: 12 },
  buttons: { flexDirection: 'row', gap: 8, padding: 10 },
});
