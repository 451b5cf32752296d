import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { type GameEditScoreVm, periodsOf } from '@/offline/gameRecord';
import { Picker } from '@/ui/components/picker/Picker';
import { Icon, Pressable } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { periodLabel } from '../periods';
import { Clock } from './Clock';
import type { Control } from './gameControls';

const TEXTS = 'screens.game.liveScoreSheet';

interface ClockBarProps {
  game: GameEditScoreVm;
  /** Undefined if the game has no clock. */
  controls?: Control[];
  periodIndex: number;
  length?: number;
  onPress: (control: Control) => void;
  onChoosePeriod: (index: number) => void;
  onOpenTime: () => void;
  onOver: () => void;
}

/** The clock with its buttons, and the period. */
export function ClockBar({ game, controls, periodIndex, length, ...on }: ClockBarProps) {
  const periods = periodsOf(game);
  if (!controls && !periods.length) return null;
  return (
    <View style={[styles.bar, !controls && { paddingLeft: 12 }]}>
      {controls && (
        <>
          {controls.map((control, index) => (
            <Pressable
              key={index}
              disabled={!game.isSportAdmin || !control.step}
              onPress={() => on.onPress(control)}
              aria-label={t(`${TEXTS}.${control.text}`, { periodName: game.gamePeriods?.periodName ?? '' })}
              style={[styles.button, !game.isSportAdmin && { opacity: 0.4 }]}
            >
              <Icon name={control.icon!} style={{ fontSize: 22, color: AppColors.brand.primary }} />
            </Pressable>
          ))}
          <Pressable onPress={on.onOpenTime} style={styles.clock}>
            <Clock game={game} length={length} onOver={on.onOver} />
          </Pressable>
        </>
      )}
      {periods.length > 0 && (
        <Picker savesAtOnce selectedValue={periodIndex} onValueChange={on.onChoosePeriod} style={{ flex: 1 }}>
          {periods.map((period, index) => (
            <Picker.Item key={index} label={periodLabel(period, game.gamePeriods, TEXTS)} value={index} />
          ))}
        </Picker>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    paddingRight: 12,
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderBottomColor: '#dfe2e5',
  },
  button: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  clock: { flex: 1, height: 48, justifyContent: 'center' },
});
