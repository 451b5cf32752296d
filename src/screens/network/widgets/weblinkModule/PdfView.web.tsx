import { useCallback, useEffect, useState } from 'react';
import { isOwnSite } from '@/platform/isOwnSite';
import { loadableUrl } from '@/platform/loadableUrl';
import { pointsByFinger } from '@/platform/pointer';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { PdfLink } from './PdfLink';

/** Inside another page phones and tablets show the first page of a document at most. */
export const PdfView = pointsByFinger ? PdfLink : Viewer;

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

/** A page from the app's own address could reach out of its frame: whatever comes from there is taken for a document. */
async function addressFor(url: string): Promise<string> {
  if (!isOwnSite(url)) return url;
  const response = await fetch(url);
  if (!response.ok) throw new Error(response.statusText);
  return URL.createObjectURL(new Blob([await response.arrayBuffer()], { type: 'application/pdf' }));
}
