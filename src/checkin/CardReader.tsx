import { useEffect, useRef } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { t } from '@/i18n';
import { CardSwipePicture } from '@/images/CardSwipePicture';
import { Button, Text } from '@/ui/kit';
import { useCardReaders } from './useCardReaders';

/** The words are the same wherever cards are swiped. */
const TEXTS = 'screens.fitness.swipeCardCheckIn';

interface CardReaderProps {
  tips: string;
  isReady: boolean;
  isBusy: boolean;
  onRead: (data: string) => void;
  onReady: () => void;
  /** Cards are no longer read, until the page is made ready again. */
  onLost: () => void;
}

/** Takes what a card reader sends: most of them type it like a keyboard, into a field that nobody sees. */
export function CardReader({ tips, isReady, isBusy, onRead, onReady, onLost }: CardReaderProps) {
  const field = useRef<TextInput>(null);
  useEffect(() => {
    if (!isReady) return;
    field.current?.clear();
    field.current?.focus();
  }, [isReady]);
  useCardReaders({ onDataReceived: onRead, onConnected: onReady, onDisconnected: onLost });

  return (
    <View style={styles.reader}>
      <TextInput
        ref={field}
        autoFocus
        inputMode="none"
        showSoftInputOnFocus={false}
        accessibilityLabel={t(`${TEXTS}.Swiping`)}
        // What a card says is taken as it is, and forgotten.
        autoCorrect={false}
        autoCapitalize="none"
        spellCheck={false}
        autoComplete="off"
        onSubmitEditing={({ nativeEvent }) => onRead(nativeEvent.text)}
        onBlur={onLost}
        style={styles.field}
      />
      <CardSwipePicture />
      <Text muted center style={{ lineHeight: 20 }}>
        {tips}
      </Text>
      <Button full primary={!isReady} disabled={isReady || isBusy} onPress={onReady} style={{ alignSelf: 'stretch' }}>
        {t(isReady ? `${TEXTS}.Swiping` : `${TEXTS}.Start`)}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  reader: { alignItems: 'center', gap: 20, padding: 20 },
  field: { position: 'absolute', top: 0, width: 1, height: 1, opacity: 0 },
});
