import { SandboxedPage } from './SandboxedPage';
import type { WidgetPageProps } from './WidgetPage.types';

/** Within its web view the page passes for one of `baseUrl`. */
export const WidgetPage = (props: WidgetPageProps) => <SandboxedPage {...props} />;
