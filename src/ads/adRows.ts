import { BANNER_ADS_FREQUENCY } from '@/core/AppValues';

export type AdPosition = 'Native' | 'Content';

/**
 * The ads after a row of a list, counted from 1: a native ad after row `first`, or after the last row of a shorter
 * list, and a banner after every third row.
 */
export function adsAfterRow(row: number, total: number, first: number): AdPosition[] {
  const ads: AdPosition[] = [];
  if (total > 0 && row === Math.min(total, first)) ads.push('Native');
  if (row % BANNER_ADS_FREQUENCY === 0) ads.push('Content');
  return ads;
}
