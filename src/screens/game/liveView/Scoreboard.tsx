import { Platform, StyleSheet, View } from 'react-native';
import { isNumeric } from '@/core/utils';
import { t } from '@/i18n';
import { type GameEditScoreVm, periodsOf, type Side } from '@/offline/gameRecord';
import { Text } from '@/ui/kit';
import { AppColors, IPhoneXHelper } from '@/ui/styles';
import { currentPeriodIndex, periodLabel } from '../edit/periods';
import { Digits, LcdPanel, LcdText } from './Lcd';
import { LiveClock } from './LiveClock';

const isIos = Platform.OS === 'ios';
const heightOf = (height: number) => (isIos ? IPhoneXHelper.calcHeightForHeader(height + 20) : height);
export const scoreboardHeight = (hasClock: boolean) => heightOf(hasClock ? 160 : 115);

/** The score, the period and the clock of a running game. */
export function Scoreboard({ game }: { game: GameEditScoreVm }) {
  const period = periodsOf(game)[currentPeriodIndex(game)];
  // If won periods decide the game, the digits show the score of the current period, as on the score sheet. The won
  // periods are shown between the teams.
  const isByPeriod = !!game.isBestOfX && !!period;
  const scored = isByPeriod ? { ...game, team1Score: period.team1Score, team2Score: period.team2Score } : game;
  return (
    <View style={styles.board}>
      {game.enableMemberPlayedTime && <LiveClock game={game} period={period} />}
      <View style={styles.row}>
        <Team game={scored} side={1} />
        <View style={styles.middle}>
          <Text white xs numberOfLines={1}>
            {period && periodLabel(period, game.gamePeriods, 'screens.game.liveView')}
          </Text>
          <Text white lg style={{ lineHeight: 40 }}>
            {isByPeriod ? `(${game.team1Score || 0}) : (${game.team2Score || 0})` : t('screens.game.default.vs')}
          </Text>
        </View>
        <Team game={scored} side={2} />
      </View>
    </View>
  );
}

const DIGITS = 3;

function Team({ game, side }: { game: GameEditScoreVm; side: Side }) {
  const score = String(game[`team${side}Score`] || 0);
  const shown = score.startsWith('-') ? score : score.padStart(DIGITS, '0');
  const { danger } = AppColors.brand;
  return (
    <View style={styles.team}>
      <Text white numberOfLines={1}>
        {game[`team${side}Name`]}
      </Text>
      <LcdPanel width={76}>
        {isNumeric(score) ? (
          <Digits text={shown} color={danger} fill={shown.length - score.length} />
        ) : (
          <LcdText text={score} color={danger} />
        )}
      </LcdPanel>
    </View>
  );
}

const styles = StyleSheet.create({
  board: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
    paddingBottom: 10,
    paddingHorizontal: 10,
  },
  row: { flexDirection: 'row', alignSelf: 'stretch', alignItems: 'flex-end' },
  team: { flex: 1, alignItems: 'center', gap: 4 },
  middle: { width: 110, alignItems: 'center', gap: 4 },
});
