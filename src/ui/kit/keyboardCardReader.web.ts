import { useEffect, useEffectEvent } from 'react';

/** The longest time between two keys of a card, in milliseconds. A busy browser may report keys late. */
const LONGEST = 500;

/** The keys of the current card so far, and the time of the last one. */
let typed = '';
let lastKey = 0;

const isInField = ({ target }: KeyboardEvent) =>
  target instanceof HTMLInputElement
    ? !['checkbox', 'radio', 'range', 'button'].includes(target.type)
    : target instanceof HTMLTextAreaElement;

/** The open desk, which receives the cards. */
let desk: ((card: string) => void) | undefined;

/**
 * Returns true if a card can begin with this key. In a text field, or without an open desk, only "%" and ";" count,
 * because no name and no address contains them.
 */
const canBegin = (event: KeyboardEvent) => /[%;]/.test(event.key) || (!!desk && event.key !== ' ' && !isInField(event));

function handleKey(event: KeyboardEvent) {
  if (!desk && isInField(event)) return;
  const isApart = event.timeStamp - lastKey > LONGEST;
  if (isApart) typed = '';
  // Some readers send Enter twice. The second one belongs to the card too.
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
 * Receives cards from readers that type like a keyboard: the card's data, then Enter. This works wherever the focus is,
 * and nothing else gets these keys: a card never presses a button or appears in a text field. The listener stays after
 * the desk has closed, because a late card could still press something, such as a check box with the focus.
 */
export function useKeyboardCardReader(onCard: (data: string) => void, isListening: boolean): void {
  const handleCard = useEffectEvent(onCard);
  useEffect(() => {
    if (!isListening) return;
    const own = (card: string) => handleCard(card);
    desk = own;
    window.addEventListener('keydown', handleKey, true);
    return () => {
      if (desk === own) desk = undefined;
    };
  }, [isListening]);
}

/** Does nothing in browsers, because `useKeyboardCardReader` keeps cards out of text fields. */
export const redirectCardSwipes = () => ({});

/** Browsers need no hidden field, so no dialog has to wait for one. */
export const HiddenCardInput = () => null;
export const remainingSwipeTime = () => 0;
