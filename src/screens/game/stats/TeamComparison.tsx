import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { withPercent } from './figures';
import type { GameStatsVm } from './records';

const TEXTS = 'screens.game.views.stats';

/** Compares the standings of both teams in their division. */
export function TeamComparison({ viewModel: vm }: { viewModel: GameStatsVm }) {
  const rows = [
    ['Rank', vm.team1Rank, vm.team2Rank],
    ['Record', vm.team1Wlt, vm.team2Wlt],
    ['GB', vm.team1Gb, vm.team2Gb],
    ['STRK', vm.team1Strk, vm.team2Strk],
    ['DIFF', vm.team1Diff, vm.team2Diff],
    ['PF', withPercent(vm.team1Pf, vm.team1PfPercent), withPercent(vm.team2Pf, vm.team2PfPercent)],
    ['PA', withPercent(vm.team1Pa, vm.team1PaPercent), withPercent(vm.team2Pa, vm.team2PaPercent)],
  ] as const;
  return (
    <View style={{ backgroundColor: '#fff' }}>
      {rows.map(([title, one, other]) => (
        <View key={title} style={styles.row}>
          <Text style={styles.value}>{one}</Text>
          <Text note center>
            {t(`${TEXTS}.${title}`)}
          </Text>
          <Text rightAlign style={styles.value}>
            {other}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 36,
    paddingHorizontal: 12,
    borderTopWidth: 1,
    borderTopColor: AppColors.background,
  },
  value: { flex: 1 },
});
