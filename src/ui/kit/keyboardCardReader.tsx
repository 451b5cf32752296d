import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import { t } from '@/i18n';

interface Desk {
  onCard?: (card: string) => void;
}

/** Where the hidden field can be: below all pages, in the desk's page, and in an open dialog, which gets all keys. */
const places: ((desk?: Desk) => void)[] = [];
let desk: Desk | undefined;
/**
 * Keeps the focus in the hidden field after the user has left the desk. Otherwise a late card would press the element
 * that gets the focus from Android.
 */
let focusHolder: Desk | undefined;

/** Older Android versions take a focused field for an open keyboard, which the next tap would only close. */
const canKeepFocus = () => Platform.OS === 'android' && Platform.Version >= 30;

function draw(): void {
  // Without an open desk, dialogs leave the focus to their own fields.
  const chosen = desk ? places.at(-1) : places[0];
  for (const place of places) place(place === chosen ? (desk ?? focusHolder) : undefined);
}

/** Receives cards from readers that type like a keyboard: the card's data, then Enter. */
export function useKeyboardCardReader(onCard: (data: string) => void, isListening: boolean): void {
  const handleCard = useEffectEvent(onCard);
  useEffect(() => {
    if (!isListening) return;
    desk = { onCard: card => handleCard(card) };
    draw();
    return () => {
      desk = undefined;
      if (canKeepFocus()) focusHolder = {};
      draw();
    };
  }, [isListening]);
}

/** The hidden field, while it is mounted. */
let field: TextInputInstance | null = null;
const takeFocusBack = () =>
  setTimeout(() => {
    // The user may be typing in another field.
    if (!TextInput.State.currentlyFocusedInput()) field?.focus();
  }, 0);

/**
 * For a text field at a desk. If a card is swiped while the user types, the card goes to the desk, and is removed from
 * the text. Cards begin with "%" or ";", which no name and no address contains.
 */
export const redirectCardSwipes = (onChangeText: (text: string) => void): TextInputProps => ({
  onSubmitEditing: ({ nativeEvent: { text } }) => {
    const [card] = /[%;](.*\?|.*)/.exec(text) ?? [];
    if (!card || !desk) return;
    onChangeText(text.replace(card, ''));
    desk.onCard?.(card);
  },
  onBlur: takeFocusBack,
});

/** The longest time between two keys of a card, in milliseconds. */
const BETWEEN_KEYS = 300;
let lastKey = 0;

/**
 * How many milliseconds a dialog must stay open before it may close by itself. While a card is being typed, the rest of
 * it would miss the dialog's hidden field.
 */
export const remainingSwipeTime = () => (Date.now() - lastKey < BETWEEN_KEYS ? BETWEEN_KEYS : 0);

/** The hidden field that card readers type into while a desk is open. */
export function HiddenCardInput() {
  const [listening, setListening] = useState<Desk>();
  useEffect(() => {
    places.push(setListening);
    draw();
    return () => {
      places.splice(places.indexOf(setListening), 1);
      draw();
    };
  }, []);
  return listening ? <Field {...listening} /> : null;
}

function Field({ onCard }: Desk) {
  /**
   * The length of the text that was already read. The text stays, because React Native can't empty a field while one of
   * its keys is still to be drawn.
   */
  const readLength = useRef(0);
  useEffect(() => {
    if (!onCard) takeFocusBack();
  }, [onCard]);
  return (
    <TextInput
      ref={input => {
        field = input;
      }}
      autoFocus={!!onCard}
      inputMode="none"
      showSoftInputOnFocus={false}
      accessibilityLabel={t('screens.fitness.swipeCardCheckIn.Swiping')}
      importantForAccessibility={onCard ? 'auto' : 'no'}
      // The card's data must not be corrected, suggested or remembered.
      autoCorrect={false}
      autoCapitalize="none"
      spellCheck={false}
      autoComplete="off"
      submitBehavior="submit"
      onChange={() => {
        lastKey = Date.now();
      }}
      onSubmitEditing={({ nativeEvent: { text } }) => {
        const card = text.slice(readLength.current);
        readLength.current = text.length;
        onCard?.(card);
      }}
      onBlur={takeFocusBack}
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  field: { position: 'absolute', top: 0, width: 1, height: 1, opacity: 0 },
});
