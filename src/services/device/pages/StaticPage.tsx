import type { StaticPageProps } from './StaticPage.types';
import { StillWebView } from './StillWebView';

export const StaticPage = ({ html, ...page }: StaticPageProps) => (
  <StillWebView {...page} source={{ html }} />
);
