import type { Locator, Page } from '@playwright/test';

export const median = (values: number[]) =>
  values.sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;

/** Returns a function that measures how many milliseconds of work an action takes the page. */
export async function meterWork(page: Page) {
  const devTools = await page.context().newCDPSession(page);
  // Counts only the CPU time of the page's thread, which other programs don't affect.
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

const WARM_UP_ROUNDS = 4;
const ROUNDS = 7;
const SCROLL_STEPS = 12;

/** Returns the median work of scrolling the list by some steps, up and down in turn. The list has to be at its end. */
export async function meterScrolling(list: Locator, stepPoints: number) {
  const workOf = await meterWork(list.page());
  const rounds: number[] = [];
  while (rounds.length < WARM_UP_ROUNDS + ROUNDS) {
    const points = rounds.length % 2 ? stepPoints : -stepPoints;
    const scroll = async () => {
      for (let step = 0; step < SCROLL_STEPS; step++) {
        await list.evaluate((element, down) => element.scrollBy(0, down), points);
        await list.page().waitForTimeout(50);
      }
    };
    rounds.push(await workOf(scroll));
  }
  return median(rounds.slice(WARM_UP_ROUNDS));
}
