import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { type GameOption, optionOf } from '@/offline/gameRecord';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Picker } from '@/ui/components/picker/Picker';
import { wholeNumber } from '../edit/numbers';
import { periodLabel } from '../edit/periods';
import { ScoreRow } from '../edit/ScoreRow';
import type { ReportScoreVm, ReportScoreVO } from './actions';

const TEXTS = 'screens.game.reportScore';
const textOf = (score: unknown) => String(score ?? '');

interface ReportFormProps {
  viewModel: ReportScoreVm;
  report: ReportScoreVO;
  onChange: (fields: Partial<ReportScoreVO>) => void;
}

/** The fields for the winner, a win by forfeit, and the scores. */
export function ReportForm({ viewModel: { winnerOptions, gamePeriods }, report, onChange }: ReportFormProps) {
  const { winner, winByForfeit, periodDetails } = report;
  const choice = (title: string, options: GameOption[] | null, value: unknown, choose: (value: string) => void) => (
    <Picker
      iosHeader={title}
      placeholder={title}
      selectedValue={optionOf(options, value)?.value}
      onValueChange={choose}
      style={styles.choice}
    >
      {(options ?? []).map(option => (
        <Picker.Item key={option.value} label={option.text} value={option.value} />
      ))}
    </Picker>
  );
  return (
    <>
      {choice(t(`${TEXTS}.winner`), winnerOptions, winner, value => onChange({ winner: value }))}
      {!!winner &&
        choice(
          t(`${TEXTS}.winByForfeit`),
          [
            { value: 'false', text: t(`${TEXTS}.no`) },
            { value: 'true', text: t(`${TEXTS}.yes`) },
          ],
          winByForfeit,
          value => onChange({ winByForfeit: value }),
        )}
      <ListHeader text={t(`${TEXTS}.periods`)} />
      <View style={styles.scores}>
        {periodDetails.map((period, index) => (
          <ScoreRow
            key={index}
            label={periodLabel(period, gamePeriods, 'screens.game.liveScoreSheet')}
            placeholder="-"
            values={[textOf(period.team1Score), textOf(period.team2Score)]}
            onChange={(side, text) =>
              onChange({
                periodDetails: periodDetails.map(one =>
                  one === period ? { ...one, [`team${side}Score`]: wholeNumber(text) } : one,
                ),
              })
            }
          />
        ))}
        <ScoreRow
          label={t(`${TEXTS}.final`)}
          placeholder={t(`${TEXTS}.inputScore`)}
          values={[textOf(report.team1Score), textOf(report.team2Score)]}
          onChange={(side, text) => onChange({ [`team${side}Score`]: wholeNumber(text) })}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  choice: { flexGrow: 0, marginTop: 8, paddingHorizontal: 12, backgroundColor: '#fff' },
  scores: { backgroundColor: '#fff' },
});
