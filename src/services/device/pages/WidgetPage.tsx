import { SandboxedPage } from './SandboxedPage';
import type { WidgetPageProps } from './WidgetPage.types';

/** In its web view, the page seems to come from `baseUrl`. */
export const WidgetPage = (props: WidgetPageProps) => <SandboxedPage {...props} />;
