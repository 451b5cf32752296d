import { AdsUnit } from './AdsUnit';
import { adsAfterRow } from './adRows';

interface RowAdsProps {
  /** The row that the ads would follow, counted from 1. */
  row: number;
  /** The length of the whole list. */
  total: number;
  /** The row that the native ad follows. */
  first: number;
}

/** The ads after a row of a list, if there are any. */
export const RowAds = ({ row, total, first }: RowAdsProps) =>
  adsAfterRow(row, total, first).map(position => <AdsUnit key={position} position={position} />);

/** For lists with a single ad: shows the ad at the end of the first item. */
export const FirstItemAd = ({ index }: { index: number }) => index === 0 && <AdsUnit position="Content" />;
