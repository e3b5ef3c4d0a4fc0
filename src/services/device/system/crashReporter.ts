/*
 * Sends errors, messages and breadcrumbs from phones to Sentry, once `init` has set it up with the
 * filters of `privateReportOptions`. The single `navigation` integration is shared: `init` hands
 * it to Sentry, and `trackNavigation` gives it the container to follow.
 */
import * as Sentry from '@sentry/react-native';
import { settings } from '@/services/settings';
import type { CrashReporter } from './crashReporter.types';
import { privateReportOptions } from './privateReportOptions';

const navigation = Sentry.reactNavigationIntegration();
const enabled = settings.crashReporterDsn !== '';

export const crashReporter: CrashReporter = {
  init() {
    if (!enabled) return;
    const options = { dsn: settings.crashReporterDsn, integrations: [navigation], ...privateReportOptions };
    // Crashes in native code are reported without our filters, so iOS must not record any requests.
    Sentry.init(Object.assign(options, { enableNetworkBreadcrumbs: false }));
  },
  // With an empty DSN, `init` sets nothing up, so the root component is returned unwrapped.
  wrap: (root) => (enabled ? (Sentry.wrap(root as never) as typeof root) : root),
  trackNavigation: (container) => navigation.registerNavigationContainer(container),
  captureException: (error, extra) => Sentry.captureException(error, { extra }),
  addBreadcrumb: (breadcrumb) => Sentry.addBreadcrumb(breadcrumb),
  captureMessage: (message, details) => Sentry.captureMessage(message, details),
};
