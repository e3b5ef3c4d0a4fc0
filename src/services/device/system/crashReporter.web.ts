import { settings } from '@/services/settings';
import type { CrashReporter } from './crashReporter.types';
import { privateReportOptions } from './privateReportOptions';

type Reporter = typeof import('@sentry/browser');

/**
 * Loaded separately, so that the app's start never waits for it. What the app reports until then is sent afterwards.
 */
let reporter: Promise<Reporter> | undefined;

const report = (send: (loaded: Reporter) => void) => {
  reporter?.then(send).catch(() => {});
};

export const crashReporter: CrashReporter = {
  init() {
    if (!settings.crashReporterDsn) return;
    reporter = import('@sentry/browser');
    report((loaded) => loaded.init({ dsn: settings.crashReporterDsn, ...privateReportOptions }));
  },
  wrap: (root) => root,
  trackNavigation() {},
  captureException: (error, extra) => report((loaded) => loaded.captureException(error, { extra })),
  addBreadcrumb: (breadcrumb) => report((loaded) => loaded.addBreadcrumb(breadcrumb)),
  captureMessage: (message, details) => report((loaded) => loaded.captureMessage(message, details)),
};
