import { useCallback, useEffect, useState } from 'react';
import { isOwnSite } from '@/platform/isOwnSite';
import { loadableUrl } from '@/platform/loadableUrl';
import { isTouchBrowser } from '@/platform/pointer';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { PdfLink } from './PdfLink';

/** Browsers on phones and tablets show at most the first page of an embedded document, so they get a link. */
export const PdfView = isTouchBrowser ? PdfLink : Viewer;

/** A document in the browser's own viewer. */
function Viewer({ url }: { url: string }) {
  const [source, setSource] = useState<string | null>();
  const load = useCallback(() => {
    setSource(undefined);
    addressFor(loadableUrl(url)).then(setSource, () => setSource(null));
  }, [url]);
  useEffect(load, [load]);
  useEffect(() => () => URL.revokeObjectURL(source ?? ''), [source]);

  if (source === null) return <LoadFailure onRetry={load} />;
  return source && <embed type="application/pdf" src={source} style={{ flex: 1, width: '100%', border: 0 }} />;
}

/**
 * A web page from the app's own site could reach out of its frame into the app. So a file from there is always opened
 * as a PDF.
 */
async function addressFor(url: string): Promise<string> {
  if (!isOwnSite(url)) return url;
  const response = await fetch(url);
  if (!response.ok) throw new Error(response.statusText);
  return URL.createObjectURL(new Blob([await response.arrayBuffer()], { type: 'application/pdf' }));
}
