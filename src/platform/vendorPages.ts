/**
 * A full-screen page of a vendor's package, such as an ad. These packages are not part of this build, so the app shows
 * a simple page instead.
 */
export interface VendorPage {
  kind: 'ad' | 'survey';
  /** Called when the user taps the ad, or answers the survey. */
  onUse: () => void;
  onClose: () => void;
}
type Host = (page: VendorPage) => void;

let host: Host | undefined;

/** Sets the function that renders the pages. The returned function removes it. */
export function mountVendorPages(mounted: Host): () => void {
  host = mounted;
  return () => {
    if (host === mounted) host = undefined;
  };
}

/** Returns false if nothing is mounted that can render the page. */
export function showVendorPage(page: VendorPage): boolean {
  host?.(page);
  return Boolean(host);
}
