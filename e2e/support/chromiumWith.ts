import type { Fixtures, PlaywrightWorkerOptions, WorkerInfo } from '@playwright/test';

/** Returns fixtures for `test.use`, which start Chromium with additional command-line options. */
export const chromiumWith = (
  optionsOf: (worker: WorkerInfo) => string[],
): Fixtures<object, object, object, PlaywrightWorkerOptions> => ({
  launchOptions: [
    ({ launchOptions }, use, worker) =>
      use({ ...launchOptions, args: [...(launchOptions.args ?? []), ...optionsOf(worker)] }),
    { scope: 'worker' },
  ],
});
