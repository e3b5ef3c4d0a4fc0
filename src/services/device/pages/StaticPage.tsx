/*
 * Shows an HTML string on phones by handing it to `StaticWebView` as `source`.
 */
import type { StaticPageProps } from './StaticPage.types';
import { StaticWebView } from './StaticWebView';

export const StaticPage = ({ html, ...page }: StaticPageProps) => (
  <StaticWebView {...page} source={{ html }} />
);
