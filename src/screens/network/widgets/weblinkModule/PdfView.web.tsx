import { useCallback, useEffect, useState } from 'react';
import { pointsByFinger } from '@/platform/pointer';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { PdfLink } from './PdfLink';

/** A document in the browser's own viewer, of which phones and tablets show a page at most inside another one. */
export const PdfView = ({ url }: { url: string }) => (pointsByFinger() ? <PdfLink url={url} /> : <Viewer url={url} />);

function Viewer({ url }: { url: string }) {
  const [source, setSource] = useState<string | null>();
  const load = useCallback(() => {
    setSource(undefined);
    addressFor(url).then(setSource, () => setSource(null));
  }, [url]);
  useEffect(load, [load]);
  useEffect(() => () => URL.revokeObjectURL(source ?? ''), [source]);

  if (source === null) return <LoadFailure onRetry={load} />;
  return source && <embed type="application/pdf" src={source} style={{ flex: 1, width: '100%', border: 0 }} />;
}

/** A page from the app's own address could reach out of its frame: whatever comes from there is taken for a document. */
async function addressFor(url: string): Promise<string> {
  if (!url.startsWith(`${window.location.origin}/`)) return url;
  const response = await fetch(url);
  if (!response.ok) throw new Error(response.statusText);
  return URL.createObjectURL(new Blob([await response.arrayBuffer()], { type: 'application/pdf' }));
}
