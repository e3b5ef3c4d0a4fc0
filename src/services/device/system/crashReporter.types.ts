import type { ComponentType } from 'react';

/** Reports errors to the developers. Does nothing if the setting `crashReporterDsn` is empty. */
export type CrashReporter = {
  init: () => void;
  /** Wraps the root component, as the phones' reporter expects. */
  wrap: <Props extends object>(root: ComponentType<Props>) => ComponentType<Props>;
  trackNavigation: (navigationContainer: unknown) => void;
  captureException: (error: unknown, extra?: Record<string, unknown>) => void;
  /** Adds a step to later reports, if `privateReportOptions` allows its `category`. */
  addBreadcrumb: (step: {
    category: string;
    level: 'info';
    message: string;
    data: Record<string, unknown>;
  }) => void;
  captureMessage: (
    message: string,
    details: { level: 'info' | 'warning' | 'error'; tags?: Record<string, string> },
  ) => void;
};
