import { useEffect, useEffectEvent, useState } from 'react';
import { isApplePhoneOrPad, readBlob, safeBlobUrl } from '../files/browserFiles';
import type { PdfViewProps } from './PdfView.types';

/** Browsers on iPhones and iPads show only the first page of an embedded PDF. */
export const showsAllPages = !isApplePhoneOrPad();

/** Sets the type to PDF, so that only the PDF viewer opens the file. */
async function pdfAddress(uri: string) {
  if (!navigator.pdfViewerEnabled) throw new Error('This browser shows no PDFs');
  return safeBlobUrl(new Blob([await readBlob(uri)], { type: 'application/pdf' }));
}

export function PdfView({ uri, title, onFailure }: PdfViewProps) {
  const [address, setAddress] = useState<string>();
  const fail = useEffectEvent(onFailure);

  useEffect(() => {
    const creating = pdfAddress(uri);
    creating.then(setAddress, () => fail());
    return () => void creating.then(URL.revokeObjectURL, () => {});
  }, [uri]);

  return address ? (
    <iframe title={title} src={address} style={{ flex: 1, width: '100%', border: 'none' }} />
  ) : null;
}
