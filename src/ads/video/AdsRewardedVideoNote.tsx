import { useEffect, useState } from 'react';
import { type ModalProps, StyleSheet, View } from 'react-native';
import { SITE_NAME } from '@/core/AppValues';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Button, Content, Icon, Modal, Text } from '@/ui/kit';

const TEXTS = 'components.app.adsRewardedVideoNote';

interface AdsRewardedVideoNoteProps extends Pick<ModalProps, 'animationType' | 'transparent'> {
  isShow: boolean;
  onRequestClose?: () => void;
}

/** Explains why the member has to watch a video before going on, and how to avoid that. */
export function AdsRewardedVideoNote(props: AdsRewardedVideoNoteProps) {
  const { isShow, onRequestClose, ...look } = props;
  const [isOpen, setOpen] = useState(isShow);
  // If the parent renders again and `isShow` is still true, the note opens again.
  useEffect(() => setOpen(props.isShow), [props]);
  const close = () => {
    onRequestClose?.();
    setOpen(false);
  };
  return (
    <Modal animationType="slide" {...look} visible={isOpen} onRequestClose={close}>
      <ScreenFrame
        title={t(`${TEXTS}.watchVideo`)}
        onBack={undefined}
        right={
          <Button transparent light onPress={close}>
            {t(`${TEXTS}.close`)}
          </Button>
        }
      >
        <Content>
          <View style={styles.card}>
            <Icon name="help-circle-outline" muted style={{ fontSize: 80, lineHeight: 80 }} />
            <Text style={styles.text}>{t(`${TEXTS}.quelvarisFreeNote`, { siteName: SITE_NAME })}</Text>
            <View style={styles.line} />
            <Text style={styles.text}>{t(`${TEXTS}.quelvarisRemoveAdsNote`, { siteName: SITE_NAME })}</Text>
            <Text style={styles.text}>{t(`${TEXTS}.quelvarisFutureNote`)}</Text>
          </View>
        </Content>
      </ScreenFrame>
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 12, margin: 10, padding: 16, borderRadius: 8, backgroundColor: '#fff' },
  text: { fontSize: 13, lineHeight: 19, textAlign: 'center' },
  line: { alignSelf: 'stretch', height: StyleSheet.hairlineWidth, backgroundColor: '#c8cdd2' },
});
