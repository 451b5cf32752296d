import dayjs from 'dayjs';
import { useEffect, useState } from 'react';
import { t } from '@/i18n';
import { isRunning, playedSeconds } from '@/offline/edits/clock';
import { type GameEditScoreVm, GamePlayingState, type PeriodDetail } from '@/offline/gameRecord';
import { AppColors } from '@/ui/styles';
import { clockText, periodLength } from '../edit/periods';
import { Digits, LcdPanel, LcdText } from './Lcd';

const { warning } = AppColors.brand;
const NARROW = 108;
const WIDE = 160;

/** Played time, or what is left of the period; the hours only when there are any. */
export function clockReading(game: GameEditScoreVm, period: PeriodDetail | undefined, now: Date): string {
  const played = playedSeconds(game, dayjs(now).format('YYYY-MM-DD HH:mm:ss.SSS'));
  const length = periodLength(game, period);
  const countsUp = length === undefined || !!game.periodTimeCountType;
  return clockText(Math.max(countsUp ? played : length - played, 0)).replace(/^00:/, '');
}

/** The clock of a game that is on, as a scoreboard shows it. */
export function LiveClock({ game, period }: { game: GameEditScoreVm; period?: PeriodDetail }) {
  const [now, setNow] = useState(() => new Date());
  const runs = isRunning(game.currentGameActions);
  useEffect(() => {
    setNow(new Date());
    if (!runs) return;
    const timer = setInterval(() => setNow(new Date()), 1000);
    return () => clearInterval(timer);
  }, [runs]);

  if (game.currentGameActions === GamePlayingState.ENDED) {
    return (
      <LcdPanel width={NARROW}>
        <LcdText text={t('screens.game.liveView.gameOver')} color={warning} />
      </LcdPanel>
    );
  }
  const text = clockReading(game, period, now);
  return (
    <LcdPanel width={text.length > 5 ? WIDE : NARROW}>
      <Digits text={text} color={warning} fill={text.startsWith('0') ? 1 : 0} />
    </LcdPanel>
  );
}
