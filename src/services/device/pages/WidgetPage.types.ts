import type { SandboxedPageProps } from './SandboxedPage.types';

/**
 * A page of ours with the widget of a host that is trusted, and needs an address and storage of its own. A browser draws
 * it within the app's own page: only where nobody has a session yet. What its scripts declare stands in a block.
 */
export type WidgetPageProps = Pick<
  SandboxedPageProps,
  'connect' | 'html' | 'baseUrl' | 'onMessage' | 'title' | 'style'
>;
