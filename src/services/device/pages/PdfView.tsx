import PdfRendererView from 'react-native-pdf-renderer';
import type { PdfViewProps } from './PdfView.types';

export const showsAllPages = true;

/** What native/PdfPagesPackage.java tells of a file that is locked with a password. */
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
