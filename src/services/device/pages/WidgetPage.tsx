import { SandboxedPage } from './SandboxedPage';
import type { WidgetPageProps } from './WidgetPage.types';

/** Shows a widget from a trusted host, such as a captcha. It seems to come from `baseUrl`. */
export const WidgetPage = (props: WidgetPageProps) => <SandboxedPage {...props} />;
