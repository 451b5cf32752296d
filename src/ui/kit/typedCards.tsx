import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { t } from '@/i18n';

interface Desk {
  take: (card: string) => void;
}

/** Where the field can stand: in the desk's page, and in each window over it, which then gets the keys alone. */
const places: ((desk?: Desk) => void)[] = [];
let desk: Desk | undefined;

function draw(): void {
  for (const place of places) place(place === places.at(-1) ? desk : undefined);
}

/** Hears the card readers that type like a keyboard: a card's data, then Enter. */
export function useTypedCards(onCard: (data: string) => void, isListening: boolean): void {
  const take = useEffectEvent(onCard);
  useEffect(() => {
    if (!isListening) return;
    desk = { take: card => take(card) };
    draw();
    return () => {
      desk = undefined;
      draw();
    };
  }, [isListening]);
}

/** The field that nobody sees, which readers type into while a desk listens. */
export function CardField() {
  const [listening, setListening] = useState<Desk>();
  const field = useRef<TextInput>(null);
  useEffect(() => {
    places.push(setListening);
    draw();
    return () => {
      places.splice(places.indexOf(setListening), 1);
      draw();
    };
  }, []);
  if (!listening) return null;
  const takeFocusBack = () =>
    setTimeout(() => {
      // Somebody may be typing elsewhere.
      if (!TextInput.State.currentlyFocusedInput()) field.current?.focus();
    }, 0);
  return (
    <TextInput
      ref={field}
      autoFocus
      inputMode="none"
      showSoftInputOnFocus={false}
      accessibilityLabel={t('screens.fitness.swipeCardCheckIn.Swiping')}
      // What a card says is taken as it is, and forgotten.
      autoCorrect={false}
      autoCapitalize="none"
      spellCheck={false}
      autoComplete="off"
      submitBehavior="submit"
      onSubmitEditing={({ nativeEvent }) => {
        field.current?.clear();
        listening.take(nativeEvent.text);
      }}
      onBlur={takeFocusBack}
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  field: { position: 'absolute', top: 0, width: 1, height: 1, opacity: 0 },
});
