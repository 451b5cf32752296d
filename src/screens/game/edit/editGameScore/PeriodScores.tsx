import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import type { GamePeriods } from '@/offline/gameRecord';
import { Button, Icon, Pressed, Text } from '@/ui/kit';
import { wholeNumber } from '../numbers';
import { periodLabel } from '../periods';
import { ScoreRow } from '../ScoreRow';
import { addOvertime, hasOvertime, removeOvertime, type ScoreForm } from './scoreForm';

const TEXTS = 'screens.game.editGameScore';

interface PeriodScoresProps {
  form: ScoreForm;
  gamePeriods?: GamePeriods | null;
  /** Of an added overtime, in seconds. */
  defaultLength?: number;
  onChange: (fields: Partial<ScoreForm>) => void;
}

/** The scores by period, which unfold; they don't change the game's own. */
export function PeriodScores({ form, gamePeriods, defaultLength, onChange }: PeriodScoresProps) {
  const [isOpen, setOpen] = useState(false);
  const { periodDetails } = form;
  return (
    <View style={styles.card}>
      <Pressed aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.title}>
        <Text strong style={{ flex: 1 }}>
          {t(`${TEXTS}.periods`)}
        </Text>
        <Icon name={isOpen ? 'chevron-down' : 'chevron-forward'} xs muted />
      </Pressed>
      {isOpen && (
        <>
          {periodDetails.map((period, index) => (
            <ScoreRow
              key={index}
              label={periodLabel(period, gamePeriods, TEXTS)}
              placeholder="-"
              values={[String(period.team1Score ?? ''), String(period.team2Score ?? '')]}
              onChange={(side, text) =>
                onChange({
                  periodDetails: periodDetails.map(one =>
                    one === period ? { ...one, [`team${side}Score`]: wholeNumber(text) } : one,
                  ),
                })
              }
            />
          ))}
          <View style={styles.buttons}>
            <Button full primary onPress={() => onChange(addOvertime(form, defaultLength))} style={{ flex: 1 }}>
              <Icon name="add" />
              <Text>{t(`${TEXTS}.addOvertime`)}</Text>
            </Button>
            {hasOvertime(form) && (
              <Button full danger onPress={() => onChange(removeOvertime(form))} style={{ flex: 1 }}>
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
