import { useEffect, useRef } from 'react';
import { t } from '@/i18n';
import { isRunning, playedSeconds } from '@/offline/edits/clock';
import { type GameEditScoreVm, GamePlayingState } from '@/offline/gameRecord';
import { Text } from '@/ui/kit';
import { clockSeconds, clockText } from '../periods';
import { useTicks } from '../useTicks';

interface ClockProps {
  game: GameEditScoreVm;
  /** The length of the current period, in seconds. */
  length?: number;
  /** Called when the clock is still running at the end of the period's time. */
  onOver: () => void;
}

/** The time played in the period, or the time left. It is never longer than the period. */
export function Clock({ game, length, onOver }: ClockProps) {
  useTicks(game);
  const isOver = isRunning(game.currentGameActions) && length !== undefined && playedSeconds(game) >= length;
  const over = useRef(onOver);
  over.current = onOver;
  useEffect(() => {
    if (isOver) over.current();
  }, [isOver]);

  return (
    <Text lg center style={{ fontVariant: ['tabular-nums'] }}>
      {game.currentGameActions === GamePlayingState.ENDED
        ? t('screens.game.liveScoreSheet.gameOver')
        : clockText(Math.min(clockSeconds(game, length), length ?? Number.POSITIVE_INFINITY))}
    </Text>
  );
}
