/*
 * Opens or hides a `CommonModal` through its ref whenever `info` changes. The effect picks the
 * link for the member's device, and the confirm button's handler keeps it. `info` is compared by
 * reference, so a caller that builds a new object in each render would open the modal again each
 * time.
 */
import { useEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { CommonModal } from '@/ui/components/dialog/CommonModal';

/** A school's own app. */
export interface PremiumAppInfo {
  isAvailable: boolean;
  networkName?: string;
  appName?: string;
  androidDownloadCustomAppLink?: string;
  iosDownloadCustomAppLink?: string;
}

/** Offers a school's own app, if the school has one. */
export function PremiumAppAlert({ info }: { info: PremiumAppInfo }) {
  const modal = useRef<CommonModal>(null);
  useEffect(() => {
    if (!info.isAvailable) return modal.current?.hide();
    // In a browser `Platform.OS` is "web", so the user agent has to tell. A desktop browser counts
    // as not Android and gets the iOS link.
    const isAndroid = Platform.OS === 'web' ? /Android/.test(navigator.userAgent) : Platform.OS === 'android';
    const link = isAndroid ? info.androidDownloadCustomAppLink : info.iosDownloadCustomAppLink;
    modal.current?.show({
      showModalHeader: true,
      headerSubject: t('components.ui.premiumAppAlert.alert'),
      body: t('components.ui.premiumAppAlert.premiumAppNote', {
        networkName: info.networkName,
        premiumAppName: info.appName,
      }),
      confirmButtonText: t('components.ui.premiumAppAlert.upgradeNow'),
      onConfirmButtonPress: () => openExternal(link),
      showCancelButton: true,
      cancelButtonText: t('components.ui.premiumAppAlert.dismiss'),
    });
  }, [info]);
  return <CommonModal ref={modal} />;
}
