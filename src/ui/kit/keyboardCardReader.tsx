import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import { t } from '@/i18n';

interface Desk {
  take?: (card: string) => void;
}

/** Where the field can stand: below all pages, in the desk's page, and in each window, which then gets the keys alone. */
const places: ((desk?: Desk) => void)[] = [];
let desk: Desk | undefined;
/** Keeps the field when the desk has been left: a card that comes then would press whatever Android gives the focus. */
let afterwards: Desk | undefined;

/** An older Android takes any field with the focus for an open keyboard, and the next tap for the one that closes it. */
const canKeepFocus = () => Platform.OS === 'android' && Platform.Version >= 30;

function draw(): void {
  // A window without a desk leaves the focus to its own fields.
  const chosen = desk ? places.at(-1) : places[0];
  for (const place of places) place(place === chosen ? (desk ?? afterwards) : undefined);
}

/** Hears the card readers that type like a keyboard: a card's data, then Enter. */
export function useKeyboardCardReader(onCard: (data: string) => void, isListening: boolean): void {
  const take = useEffectEvent(onCard);
  useEffect(() => {
    if (!isListening) return;
    desk = { take: card => take(card) };
    draw();
    return () => {
      desk = undefined;
      if (canKeepFocus()) afterwards = {};
      draw();
    };
  }, [isListening]);
}

/** The field that is drawn. */
let field: TextInputInstance | null = null;
const takeFocusBack = () =>
  setTimeout(() => {
    // Somebody may be typing elsewhere.
    if (!TextInput.State.currentlyFocusedInput()) field?.focus();
  }, 0);

/**
 * For a field at a desk: a card that is swiped while somebody types there goes to the desk, and the text stays. No name
 * and no address holds the character that a card begins with.
 */
export const ignoreCardSwipes = (onChangeText: (text: string) => void): TextInputProps => ({
  onSubmitEditing: ({ nativeEvent: { text } }) => {
    const [card] = /[%;](.*\?|.*)/.exec(text) ?? [];
    if (!card || !desk) return;
    onChangeText(text.replace(card, ''));
    desk.take?.(card);
  },
  onBlur: takeFocusBack,
});

/** How long the keys of a card may be apart. */
const BETWEEN_KEYS = 300;
let lastKey = 0;

/**
 * How much longer a window has to stay that would close by itself, or nothing: the rest of a card that is being typed
 * would miss the window's field.
 */
export const remainingSwipeTime = () => (Date.now() - lastKey < BETWEEN_KEYS ? BETWEEN_KEYS : 0);

/** The field that nobody sees, which readers type into while a desk listens. */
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

function Field({ take }: Desk) {
  /** How much of the text was taken. React Native can't empty a field while a key of it is still to be drawn. */
  const taken = useRef(0);
  useEffect(() => {
    if (!take) takeFocusBack();
  }, [take]);
  return (
    <TextInput
      ref={input => {
        field = input;
      }}
      autoFocus={!!take}
      inputMode="none"
      showSoftInputOnFocus={false}
      accessibilityLabel={t('screens.fitness.swipeCardCheckIn.Swiping')}
      importantForAccessibility={take ? 'auto' : 'no'}
      // What a card says is taken as it is, and forgotten.
      autoCorrect={false}
      autoCapitalize="none"
      spellCheck={false}
      autoComplete="off"
      submitBehavior="submit"
      onChange={() => {
        lastKey = Date.now();
      }}
      onSubmitEditing={({ nativeEvent: { text } }) => {
        const card = text.slice(taken.current);
        taken.current = text.length;
        take?.(card);
      }}
      onBlur={takeFocusBack}
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  field: { position: 'absolute', top: 0, width: 1, height: 1, opacity: 0 },
});
