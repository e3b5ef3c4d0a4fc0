import type { SandboxedPageProps } from './SandboxedPage.types';

/**
 * Shows a page that the app has made, with a widget from a trusted host that needs an address and storage. Browsers
 * insert it into the app's own page, so use it only where no one is signed in yet. The page's scripts must put their
 * declarations in a block.
 */
export type WidgetPageProps = Pick<
  SandboxedPageProps,
  'connect' | 'html' | 'baseUrl' | 'onMessage' | 'title' | 'style'
>;
