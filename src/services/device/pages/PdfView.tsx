import PdfRendererView from 'react-native-pdf-renderer';
import type { PdfViewProps } from './PdfView.types';

/** False for some browsers, which show only the first page. */
export const showsAllPages = true;

/** native/PdfPagesPackage.java reports this number of pages for a file with a password. */
const LOCKED = -1;

/** Android's web view shows a blank page for a PDF. */
export const PdfView = ({ uri, onFailure }: PdfViewProps) => (
  <PdfRendererView
    source={uri}
    onPageChange={(_page, pages) => pages === LOCKED && onFailure(true)}
    onError={() => onFailure()}
    style={{ flex: 1, backgroundColor: 'transparent' }}
  />
);
