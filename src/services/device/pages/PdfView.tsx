import PdfRendererView from 'react-native-pdf-renderer';
import type { PdfViewProps } from './PdfView.types';

export const showsAllPages = true;

/** Android's web view shows a blank page for a PDF. */
export const PdfView = ({ uri, onFailure }: PdfViewProps) => (
  <PdfRendererView source={uri} onError={onFailure} style={{ flex: 1, backgroundColor: 'transparent' }} />
);
