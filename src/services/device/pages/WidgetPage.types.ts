import type { SandboxedPageProps } from './SandboxedPage.types';

/**
 * Shows a widget from a trusted host, such as a captcha. It needs an address and storage, so browsers insert it into
 * the app's own page. Use this only where no one is signed in yet. The page's scripts must put their declarations in a
 * block.
 */
export type WidgetPageProps = Pick<
  SandboxedPageProps,
  'connect' | 'html' | 'baseUrl' | 'onMessage' | 'title' | 'style'
>;
