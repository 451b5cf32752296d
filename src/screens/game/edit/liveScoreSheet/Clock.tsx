import { useEffect, useRef, useState } from 'react';
import { t } from '@/i18n';
import { isRunning, playedSeconds } from '@/offline/edits/clock';
import { type GameEditScoreVm, GamePlayingState } from '@/offline/gameRecord';
import { Text } from '@/ui/kit';
import { clockText } from '../periods';
import { now } from './requests';

interface ClockProps {
  game: GameEditScoreVm;
  /** Of the current period, in seconds. */
  length?: number;
  /** The period's time is over while the clock runs. */
  onOver: () => void;
}

/** How long the period has been played, or still is. */
export function Clock({ game, length, onOver }: ClockProps) {
  const [time, setTime] = useState(now);
  const runs = isRunning(game.currentGameActions);
  useEffect(() => {
    setTime(now());
    if (!runs) return;
    const timer = setInterval(() => setTime(now()), 1000);
    return () => clearInterval(timer);
  }, [runs]);

  const played = playedSeconds(game, time);
  const isOver = runs && length !== undefined && played >= length;
  const over = useRef(onOver);
  over.current = onOver;
  useEffect(() => {
    if (isOver) over.current();
  }, [isOver]);

  const countsUp = length === undefined || !!game.periodTimeCountType;
  return (
    <Text lg center style={{ fontVariant: ['tabular-nums'] }}>
      {game.currentGameActions === GamePlayingState.ENDED
        ? t('screens.game.liveScoreSheet.gameOver')
        : clockText(countsUp ? played : length - played)}
    </Text>
  );
}
