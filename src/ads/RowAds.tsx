import { AdsUnit } from './AdsUnit';
import { adsAfterRow } from './adRows';

interface RowAdsProps {
  /** The row that the ads would follow, counted from 1. */
  row: number;
  /** The length of the whole list. */
  total: number;
  /** The row that the first ad follows. */
  first: number;
}

/** The ads that stand after a row of a list, if any. */
export const RowAds = ({ row, total, first }: RowAdsProps) =>
  adsAfterRow(row, total, first).map(position => <AdsUnit key={position} position={position} />);

/** The ad of a list that has a single one, at the end of its first item. */
export const FirstItemAd = ({ index }: { index: number }) => index === 0 && <AdsUnit position="Content" />;
