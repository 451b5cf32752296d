import * as StoreReview from 'expo-store-review';
import { Platform } from 'react-native';
import { openExternal } from './openExternal';

interface StoreEntry {
  appleAppId: string;
  androidPackage: string;
  webSite: string;
}

/** A build without an id has no page in the store. */
const appStorePage = (appId: string, query = '') => appId && `https://apps.apple.com/app/id${appId}${query}`;

const pageOf = ({ appleAppId, androidPackage, webSite }: StoreEntry) => {
  if (Platform.OS === 'ios') return appStorePage(appleAppId);
  return Platform.OS === 'android' ? `market://details?id=${androidPackage}` : webSite;
};

/** Lets the user rate the app in the store's own window; where none can be shown, on the app's page. */
export async function rateInStore(entry: StoreEntry): Promise<void> {
  try {
    if (await StoreReview.isAvailableAsync()) return await StoreReview.requestReview();
  } catch {
    // The page takes its place.
  }
  await openExternal(pageOf(entry));
}

export const openWriteReviewPage = (appleAppId: string) =>
  openExternal(appStorePage(appleAppId, '?mt=8&action=write-review'));
