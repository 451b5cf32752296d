import * as StoreReview from 'expo-store-review';
import { Platform } from 'react-native';
import { openExternal } from './openExternal';

interface StoreEntry {
  appleAppId: string;
  androidPackage: string;
  webSite: string;
}

/** Empty if the build has no App Store ID. */
const appStorePage = (appId: string, query = '') => appId && `https://apps.apple.com/app/id${appId}${query}`;

const pageOf = ({ appleAppId, androidPackage, webSite }: StoreEntry) => {
  if (Platform.OS === 'ios') return appStorePage(appleAppId);
  return Platform.OS === 'android' ? `market://details?id=${androidPackage}` : webSite;
};

/** Opens the store's own rating dialog, or the app's page in the store if that dialog isn't available. */
export async function rateInStore(entry: StoreEntry): Promise<void> {
  try {
    if (await StoreReview.isAvailableAsync()) return await StoreReview.requestReview();
  } catch {
    // Open the app's page instead.
  }
  await openExternal(pageOf(entry));
}

export const openWriteReviewPage = (appleAppId: string) =>
  openExternal(appStorePage(appleAppId, '?mt=8&action=write-review'));
