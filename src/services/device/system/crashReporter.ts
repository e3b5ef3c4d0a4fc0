import * as Sentry from '@sentry/react-native';
import { settings } from '@/services/settings';
import type { CrashReporter } from './crashReporter.types';

const navigation = Sentry.reactNavigationIntegration();
const enabled = settings.crashReporterDsn !== '';

export const crashReporter: CrashReporter = {
  init() {
    if (enabled) Sentry.init({ dsn: settings.crashReporterDsn, integrations: [navigation] });
  },
  wrap: (root) => (enabled ? (Sentry.wrap(root as never) as typeof root) : root),
  trackNavigation: (container) => navigation.registerNavigationContainer(container),
  captureException: (error, extra) => Sentry.captureException(error, { extra }),
  addBreadcrumb: (breadcrumb) => Sentry.addBreadcrumb(breadcrumb),
  captureMessage: (message, details) => Sentry.captureMessage(message, details),
};
