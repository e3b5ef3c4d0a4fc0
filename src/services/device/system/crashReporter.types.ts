import type { ComponentType } from 'react';

/** Reports go nowhere while the setting `crashReporterDsn` is empty. */
export type CrashReporter = {
  init: () => void;
  /** Wraps the root component, so that the reporter sees what the app was doing before a crash. */
  wrap: <Props extends object>(root: ComponentType<Props>) => ComponentType<Props>;
  trackNavigation: (navigationContainer: unknown) => void;
  captureException: (error: unknown, extra?: Record<string, unknown>) => void;
  /** Goes with the next report, as one of the steps that led to it. */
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
