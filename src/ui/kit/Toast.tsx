import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { mountHost, type ToastOptions } from '@/core/prompts';
import { t } from '@/i18n';
import { AppStyles, IPhoneXHelper } from '../styles';
import { Icon } from './Icon';
import { OnTop } from './OnTop';
import { Pressed } from './Pressed';
import { Text } from './texts';
import { ThemeVariables as v } from './variables';

const COLORS = { success: '#2f7d32', warning: '#9a5b00', danger: '#b3302b' };

/** Shows the app's short messages over every page; a new one takes the place of the old. */
export function Toast() {
  const [toast, setToast] = useState<ToastOptions>();
  useEffect(() => mountHost('toast', { show: setToast, hide: () => setToast(undefined) }), []);
  useEffect(() => {
    if (!toast) return;
    const timer = setTimeout(() => setToast(undefined), toast.duration);
    return () => clearTimeout(timer);
  }, [toast]);

  if (!toast) return null;
  const backgroundColor = toast.type ? COLORS[toast.type] : v.brandDark;
  const marginTop = v.isIos ? IPhoneXHelper.calcPaddingForHeader(0) : 0;
  return (
    <OnTop>
      <View pointerEvents="box-none" style={[styles.layer, toast.position === 'center' && styles.center]}>
        <View role="alert" style={[AppStyles.toastContainer, styles.toast, { marginTop, backgroundColor }]}>
          <Text style={AppStyles.toastText}>{toast.text}</Text>
          {toast.buttonText && (
            <Pressed
              onPress={() => setToast(undefined)}
              hitSlop={12}
              aria-label={t('components.frame.close')}
              style={styles.close}
            >
              <Icon name="close" white xs />
            </Pressed>
          )}
        </View>
      </View>
    </OnTop>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 10000, paddingTop: 4 },
  center: { justifyContent: 'center' },
  toast: { borderRadius: 8, alignSelf: 'center', width: '94%', maxWidth: 560, paddingHorizontal: 14 },
  close: { marginLeft: 10 },
});
