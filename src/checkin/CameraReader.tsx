import { useEffect } from 'react';
import { AppState, Linking, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { CodeCamera, useCameraAccess } from '@/platform/codeCamera';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Button, Text } from '@/ui/kit';

interface CameraReaderProps {
  tips: string;
  onRead: (code: string) => void;
}

/** The camera with a frame to hold a code in. */
export function CameraReader({ tips, onRead }: CameraReaderProps) {
  const [access, requestAccess, checkAccess] = useCameraAccess();
  useEffect(() => {
    if (access?.status === 'undetermined') requestAccess();
  }, [access?.status, requestAccess]);
  useEffect(() => {
    if (access?.status !== 'denied') return;
    // The user may allow the camera in the system's settings, and come back.
    const check = () => void checkAccess().catch(() => {}); // some browsers can't check it
    const subscription = AppState.addEventListener('change', state => state === 'active' && check());
    return () => subscription.remove();
  }, [access?.status, checkAccess]);

  if (!access || access.status === 'undetermined') return null;
  if (!access.granted) {
    return (
      <EmptyState text={t('screens.game.scanCheckIn.CameraNotAuthorized')}>
        <Button primary onPress={access.canAskAgain ? requestAccess : Linking.openSettings}>
          {t('components.frame.retry')}
        </Button>
      </EmptyState>
    );
  }
  return (
    <View style={{ gap: 10 }}>
      <View style={styles.camera}>
        <CodeCamera onRead={onRead} style={StyleSheet.absoluteFill} />
        <View style={styles.frame} />
      </View>
      <Text center>{tips}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  camera: { aspectRatio: 1, maxHeight: 480, alignItems: 'center', justifyContent: 'center', backgroundColor: '#000' },
  frame: { width: 200, height: 200, borderWidth: 2, borderColor: '#00FF00' },
});
