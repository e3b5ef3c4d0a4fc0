import type { Page } from '@playwright/test';

export const median = (values: number[]) =>
  values.sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;

/** Gives a function that tells how many milliseconds of the page's own work an action takes. */
export async function meterWork(page: Page) {
  const devTools = await page.context().newCDPSession(page);
  // The thread's own time: a busy machine adds nothing to it.
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const workSoFar = async () =>
    ((await devTools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')
      ?.value ?? 0) * 1000;
  return async (action: () => Promise<unknown>) => {
    const before = await workSoFar();
    await action();
    await page.waitForTimeout(250);
    return (await workSoFar()) - before;
  };
}
