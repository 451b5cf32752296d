import { GamePlayingState as State } from '@/offline/gameRecord';

/** The action of a button. */
export type Step = 'start' | 'pause' | 'nextPeriod' | 'pauseAndNextPeriod' | 'end' | 'restart' | 'result';

export interface GameButton {
  icon?: string;
  /** The button's text. If the button shows only an icon, screen readers say this text. */
  text: 'start' | 'pause' | 'nextPeriod' | 'restart' | 'endPeriod' | 'endGame';
  step?: Step;
  /** The question that is asked first. */
  confirm?: 'startConfirm' | 'restartConfirm' | 'endConfirm' | 'nextPeriodConfirm' | 'endPeriodConfirm';
}

const START: GameButton = { icon: 'play', text: 'start', step: 'start' };
const FIRST_START: GameButton = { ...START, confirm: 'startConfirm' };
const PAUSE: GameButton = { icon: 'pause', text: 'pause', step: 'pause' };
const END: GameButton = { icon: 'square', text: 'endGame', step: 'end', confirm: 'endConfirm' };
const RESTART: GameButton = { icon: 'refresh', text: 'restart', step: 'restart', confirm: 'restartConfirm' };
const NEXT: GameButton = {
  icon: 'play-skip-forward',
  text: 'nextPeriod',
  step: 'nextPeriod',
  confirm: 'nextPeriodConfirm',
};
const END_PERIOD: GameButton = { text: 'endPeriod', step: 'pauseAndNextPeriod', confirm: 'endPeriodConfirm' };

/** The two buttons beside the clock, and the large one at the bottom. */
export function clockButtons(state: number = State.NOT_STARTED, isLast: boolean): [GameButton, GameButton, GameButton] {
  switch (state) {
    case State.PLAYING:
    case State.RESUMED:
      return isLast ? [PAUSE, { ...END, icon: NEXT.icon }, END] : [PAUSE, NEXT, END_PERIOD];
    case State.PAUSED:
      return [START, END, START];
    case State.ENDED:
      return [RESTART, { icon: END.icon, text: END.text }, RESTART];
    default:
      return [FIRST_START, END, FIRST_START];
  }
}

/** The only button of a game without a clock. It ends the period or the game. */
export function buttonWithoutClock(hasPeriods: boolean, isLast: boolean): GameButton {
  if (!hasPeriods) return { text: 'endGame', step: 'result' };
  return isLast
    ? { text: 'endGame', step: 'result', confirm: 'endConfirm' }
    : { text: 'endPeriod', step: 'nextPeriod', confirm: 'endPeriodConfirm' };
}
