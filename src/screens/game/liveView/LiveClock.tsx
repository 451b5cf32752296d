import { t } from '@/i18n';
import { periodLength } from '@/offline/edits/clock';
import { type GameEditScoreVm, GamePlayingState, type PeriodDetail } from '@/offline/gameRecord';
import { AppColors } from '@/ui/styles';
import { clockSeconds, clockText } from '../edit/periods';
import { useTicks } from '../edit/useTicks';
import { Digits, LcdPanel, LcdText } from './Lcd';

const { warning } = AppColors.brand;
const NARROW = 108;
const WIDE = 160;

/** For example "07:55". The hours are only shown from one hour on. */
export const clockReading = (game: GameEditScoreVm, period?: PeriodDetail): string =>
  clockText(clockSeconds(game, periodLength(game, period))).replace(/^00:/, '');

/** The game's clock in scoreboard digits. After the game, a text says that it is over. */
export function LiveClock({ game, period }: { game: GameEditScoreVm; period?: PeriodDetail }) {
  useTicks(game);
  if (game.currentGameActions === GamePlayingState.ENDED) {
    return (
      <LcdPanel width={NARROW}>
        <LcdText text={t('screens.game.liveView.gameOver')} color={warning} />
      </LcdPanel>
    );
  }
  const text = clockReading(game, period);
  return (
    <LcdPanel width={text.length > 5 ? WIDE : NARROW}>
      <Digits text={text} color={warning} fill={text.startsWith('0') ? 1 : 0} />
    </LcdPanel>
  );
}
