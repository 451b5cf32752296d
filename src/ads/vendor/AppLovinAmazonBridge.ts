import { ApplovinAmazonHelper } from '@/platform/adNetworks';
import { adIds } from './adIds';

const bidFor = (place: 'banner' | 'mrec' | 'interstitial', kind: number) => (onAnswer: () => void) => {
  const { [place]: adUnit = '', [`${place}AmazonSlotId` as const]: slot = '' } = adIds();
  ApplovinAmazonHelper.LoadAmazonResponse(adUnit, slot, kind, onAnswer, onAnswer);
};

/** Each function requests a bid, and then calls `onAnswer`, even without a bid, because the ad loads in both cases. */
export const LoadAmazonResponseForBanner = bidFor('banner', 0);
export const LoadAmazonResponseForMrec = bidFor('mrec', 1);
export const LoadAmazonResponseForInterstitial = bidFor('interstitial', 2);
