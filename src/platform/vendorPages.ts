/** What a vendor's kit would draw over the whole app. No kit is part of this build: a page of the app stands in. */
export interface VendorPage {
  kind: 'ad' | 'survey';
  /** The ad was tapped, the survey answered. */
  onUse: () => void;
  onClose: () => void;
}
type Host = (page: VendorPage) => void;

let host: Host | undefined;

/** Puts whoever draws the pages in place; the returned function takes it away again. */
export function mountVendorPages(mounted: Host): () => void {
  host = mounted;
  return () => {
    if (host === mounted) host = undefined;
  };
}

/** Whether there is anybody to draw the page. */
export function showVendorPage(page: VendorPage): boolean {
  host?.(page);
  return Boolean(host);
}
