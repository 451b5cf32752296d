import { useEffect, useReducer } from 'react';
import { isRunning } from '@/offline/edits/clock';
import type { GameEditScoreVm } from '@/offline/gameRecord';

/** Draws a game's clock anew each second while it runs. */
export function useTicks({ currentGameActions }: GameEditScoreVm): void {
  const [, tick] = useReducer((count: number) => count + 1, 0);
  const runs = isRunning(currentGameActions);
  useEffect(() => {
    if (!runs) return;
    const timer = setInterval(tick, 1000);
    return () => clearInterval(timer);
  }, [runs]);
}
