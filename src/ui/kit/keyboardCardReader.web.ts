import { useEffect, useEffectEvent } from 'react';

/** In milliseconds, the longest time between two keys of a card: a busy browser may hear them late. */
const LONGEST = 500;

/** What has come of a card so far, and when its last key did. */
let typed = '';
let lastKey = 0;

const isInField = ({ target }: KeyboardEvent) =>
  target instanceof HTMLInputElement
    ? !['checkbox', 'radio', 'range', 'button'].includes(target.type)
    : target instanceof HTMLTextAreaElement;

/** What takes the cards: the desk that is open. */
let desk: ((card: string) => void) | undefined;

/** A field is somebody's to type in, but no name and no address holds the character that a card begins with. */
const canBegin = (event: KeyboardEvent) => /[%;]/.test(event.key) || (!!desk && event.key !== ' ' && !isInField(event));

function hear(event: KeyboardEvent) {
  if (!desk && isInField(event)) return;
  const isApart = event.timeStamp - lastKey > LONGEST;
  if (isApart) typed = '';
  // Some readers send it twice.
  const isEnd = event.key === 'Enter' && !isApart;
  const isCharacter = event.key.length === 1 && !event.ctrlKey && !event.metaKey;
  if (!isEnd && !(isCharacter && (typed || canBegin(event)))) return;
  event.preventDefault();
  event.stopPropagation();
  lastKey = event.timeStamp;
  typed += isEnd ? '' : event.key;
  if (!isEnd) return;
  const card = typed;
  typed = '';
  desk?.(card);
}

/**
 * Hears the card readers that type like a keyboard: a card's data, then Enter. They are heard wherever the focus is, and
 * nothing else hears them: a card neither presses a button nor stands in a field. One that comes when the desk has been
 * left presses nothing either, such as the tick of whoever was there before.
 */
export function useKeyboardCardReader(onCard: (data: string) => void, isListening: boolean): void {
  const take = useEffectEvent(onCard);
  useEffect(() => {
    if (!isListening) return;
    const own = (card: string) => take(card);
    desk = own;
    window.addEventListener('keydown', hear, true);
    return () => {
      if (desk === own) desk = undefined;
    };
  }, [isListening]);
}

/** Nor does a card reach the field that somebody types in. */
export const ignoreCardSwipes = () => ({});

/** A browser needs no field for them, so no window has to stay for one. */
export const HiddenCardInput = () => null;
export const remainingSwipeTime = () => 0;
