import { useEffect, useReducer } from 'react';
import { isRunning } from '@/offline/edits/clock';
import type { GameEditScoreVm } from '@/offline/gameRecord';

/** Renders a component again each second while the game's clock is running. */
export function useTicks({ currentGameActions }: GameEditScoreVm): void {
  const [, tick] = useReducer((count: number) => count + 1, 0);
  const runs = isRunning(currentGameActions);
  useEffect(() => {
    if (!runs) return;
    const timer = setInterval(tick, 1000);
    return () => clearInterval(timer);
  }, [runs]);
}
