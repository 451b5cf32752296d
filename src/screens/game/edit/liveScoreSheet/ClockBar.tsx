import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { type GameEditScoreVm, periodsOf } from '@/offline/gameRecord';
import { Picker } from '@/ui/components/picker/Picker';
import { Icon, Pressable } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { periodLabel } from '../periods';
import { Clock } from './Clock';
import type { GameButton } from './gameButtons';

const TEXTS = 'screens.game.liveScoreSheet';

interface ClockBarProps {
  game: GameEditScoreVm;
  /** Undefined if the game has no clock. */
  buttons?: GameButton[];
  periodIndex: number;
  length?: number;
  onPress: (button: GameButton) => void;
  onChoosePeriod: (index: number) => void;
  onOpenTime: () => void;
  onOver: () => void;
}

/** The clock with its buttons, and the period. */
export function ClockBar({ game, buttons, periodIndex, length, ...on }: ClockBarProps) {
  const periods = periodsOf(game);
  if (!buttons && !periods.length) return null;
  return (
    <View style={[styles.bar, !buttons && { paddingLeft: 12 }]}>
      {buttons && (
        <>
          {buttons.map((button, index) => (
            <Pressable
              key={index}
              disabled={!game.isSportAdmin || !button.step}
              onPress={() => on.onPress(button)}
              aria-label={t(`${TEXTS}.${button.text}`, { periodName: game.gamePeriods?.periodName ?? '' })}
              style={[styles.button, !game.isSportAdmin && { opacity: 0.4 }]}
            >
              <Icon name={button.icon!} style={{ fontSize: 22, color: AppColors.brand.primary }} />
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
