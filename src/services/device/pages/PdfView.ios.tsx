import type { PdfViewProps } from './PdfView.types';
import { StillWebView } from './StillWebView';

/** False for some browsers, which show only the first page. */
export const showsAllPages = true;

export const PdfView = ({ uri, onFailure, ...view }: PdfViewProps) => (
  <StillWebView {...view} source={{ uri }} onFailure={() => onFailure()} />
);
