/*
 * Renders the page that `mountVendorPages` hands to `setPage`, and nothing while there is none.
 * The page's `kind` chooses between a dialog with stars and a full-screen picture. The page brings
 * its own callbacks: `onUse` for a tap on the picture or a star, and `onClose` for closing. A star
 * also closes the survey, while a tap on the picture calls `onUse` alone.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SITE_NAME } from '@/core/AppValues';
import { t } from '@/i18n';
import { mountVendorPages, type VendorPage } from '@/platform/vendorPages';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { Icon, Modal, Pressable, Text } from '@/ui/kit';
import { IPhoneXHelper } from '@/ui/styles';
import { StarRating } from './feedback/StarRating';
import { AdPicture } from './vendor/vendorViews';

/** Shows what the vendors' packages would show over the whole app: a simple ad, or a survey with one question. */
export function VendorPages() {
  const [page, setPage] = useState<VendorPage>();
  useEffect(() => mountVendorPages(setPage), []);
  if (!page) return null;
  const close = () => {
    // Cleared before `onClose` runs, so that a page set during that call is not wiped out again.
    setPage(undefined);
    page.onClose();
  };
  if (page.kind === 'survey') {
    // Any star counts as the answer. The number is dropped, because `onUse` is called without it.
    const answer = () => {
      page.onUse();
      close();
    };
    return (
      <Dialog visible tapOutsideCloseCallBack={close}>
        <Dialog.Header />
        <Dialog.Body style={{ gap: 14 }}>
          <Text center>{t('screens.feedbackPromptView.promptContent', { siteName: SITE_NAME })}</Text>
          <StarRating rating={0} onRatingCompleted={answer} />
        </Dialog.Body>
      </Dialog>
    );
  }
  return (
    <Modal visible animationType="slide" onRequestClose={close}>
      <View style={{ flex: 1 }}>
        <Pressable onPress={page.onUse} style={{ flex: 1 }}>
          <AdPicture iconSize={120} />
        </Pressable>
        <Pressable onPress={close} hitSlop={10} aria-label={t('components.frame.close')} style={styles.close}>
          <Icon name="close-circle" style={{ fontSize: 34, color: '#51606e' }} />
        </Pressable>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  close: { position: 'absolute', right: 16, top: 16 + IPhoneXHelper.getHeightForHeader },
});
