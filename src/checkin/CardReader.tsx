import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { CardSwipePicture } from '@/images/CardSwipePicture';
import { Button, HiddenCardInput, Text, useKeyboardCardReader } from '@/ui/kit';
import { useCardReaders } from './useCardReaders';

/** All check-in pages that read cards use these texts. */
export const CARD_TEXTS = 'screens.fitness.swipeCardCheckIn';

interface CardReaderProps {
  tips: string;
  isReady: boolean;
  onRead: (data: string) => void;
  onReady: () => void;
  /** Called when the card reader is disconnected. After that, no cards are read until `onReady` is called. */
  onLost: () => void;
}

/** Receives data from card readers. Most of them type it like a keyboard. */
export function CardReader({ tips, isReady, onRead, onReady, onLost }: CardReaderProps) {
  useKeyboardCardReader(onRead, isReady);
  useCardReaders({ onDataReceived: onRead, onConnected: onReady, onDisconnected: onLost });
  return (
    <View style={styles.reader}>
      {isReady && <HiddenCardInput />}
      <CardSwipePicture />
      <Text muted center style={{ lineHeight: 20 }}>
        {tips}
      </Text>
      <Button full primary={!isReady} disabled={isReady} onPress={onReady} style={{ alignSelf: 'stretch' }}>
        {t(isReady ? `${CARD_TEXTS}.Swiping` : `${CARD_TEXTS}.Start`)}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  reader: { alignItems: 'center', gap: 20, padding: 20 },
});
