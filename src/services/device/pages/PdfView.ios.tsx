import type { PdfViewProps } from './PdfView.types';
import { StaticWebView } from './StaticWebView';

/** False for some browsers, which show only the first page. */
export const showsAllPages = true;

export const PdfView = ({ uri, onFailure, ...view }: PdfViewProps) => (
  <StaticWebView {...view} source={{ uri }} onFailure={() => onFailure()} />
);
