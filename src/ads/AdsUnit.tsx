export interface AdsUnitProps {
  position?: 'Bottom' | 'Content' | 'Native';
  /** "Index" is the slot above all screens. */
  screenLevel?: 'Inner' | 'Index';
  /** The page that the slot stands on, for ad targeting. */
  contentUrl?: string;
}

/** A place for a banner. It stays empty: no ad vendor is part of this build. */
export function AdsUnit(_props: AdsUnitProps) {
  return null;
}
