import { useEffect, useState } from 'react';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';

/** A document in the browser's own viewer. */
export function PdfView({ url }: { url: string }) {
  const [source, setSource] = useState<string | null>();
  useEffect(() => {
    if (!url.startsWith(`${window.location.origin}/`)) return setSource(url);
    // A page from the app's own address could reach out of its frame: whatever comes is taken for a document.
    let address = '';
    const show = (document: Blob) => {
      address = URL.createObjectURL(document);
      setSource(address);
    };
    readDocument(url).then(show, () => setSource(null));
    return () => URL.revokeObjectURL(address);
  }, [url]);

  if (source === null) return <LoadFailure />;
  return source && <embed type="application/pdf" src={source} style={{ flex: 1, width: '100%', border: 0 }} />;
}

async function readDocument(url: string): Promise<Blob> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(response.statusText);
  return new Blob([await response.arrayBuffer()], { type: 'application/pdf' });
}
