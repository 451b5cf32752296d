import { useEffect } from 'react';
import { Platform } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { Logger } from '@/core/Logger';
import { connatixPlayer } from '@/platform/connatixPlayer';
import { adIds } from '../vendor/adIds';
import { AdPicture } from '../vendor/vendorViews';

/** The settings that the vendor's player needs about this app. */
function elementsConfig(): string {
  const { MAIN_APPLE_APP_ID, MAIN_GOOGLE_PACKAGE_NAME, SITE_DOMAIN } = AppConfig;
  const isIos = Platform.OS === 'ios';
  const { videoPlayerId, videoCustomerId } = adIds();
  const config = {
    playerId: videoPlayerId,
    customerId: videoCustomerId,
    _appSettings: {
      appIsPaid: 0,
      appCategories: ['Sports'],
      domainURL: SITE_DOMAIN,
      appPrivacyPolicy: 1,
      storeURL: isIos
        ? `https://apps.apple.com/app/id${MAIN_APPLE_APP_ID}`
        : `https://play.google.com/store/apps/details?id=${MAIN_GOOGLE_PACKAGE_NAME}&hl=en&gl=US`,
      bundleID: isIos ? MAIN_APPLE_APP_ID : undefined,
    },
  };
  return JSON.stringify(config, null, 4);
}

/** Shows ads of the vendor whose player is a native view, not a web page. */
export function CNXVideo() {
  const config = elementsConfig();
  useEffect(() => {
    connatixPlayer.setElementsConfig(config, (error, result) => {
      if (error) Logger.log(error);
      else if (result) connatixPlayer.listenForAllEvents(Logger.log);
    });
  }, [config]);
  useEffect(() => () => connatixPlayer.stop(Logger.log), []);
  return <AdPicture iconSize={40} />;
}
