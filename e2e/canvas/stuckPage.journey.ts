import { canvasPage, prepareCanvas } from '../support/canvas';
import { chromiumWith } from '../support/chromiumWith';
import { expect, needsFairWeather, test } from '../test';

// Runs sandboxed pages in the app's own process, as phones do. An endless loop then stops the app, too.
test.use(chromiumWith(() => ['--disable-features=IsolateSandboxedIframes,IsolateOrigins,site-per-process']));

const LOOP = 'console.log("Looping"); for (let n = 0; n < 1; );';

for (const [type, code] of [
  ['html', `<h1>Tides</h1><script>${LOOP}</script>`],
  // React's libraries take 5 seconds to load. These must not count towards the 3 in which a page shows that it
  // responds.
  ['react', `export default function Tides() { ${LOOP} }`],
] as const) {
  test(`after an endless loop in a page of the type ${type}, the app asks before it runs the page again`, async ({
    page,
    open,
    context,
    look,
  }) => {
    needsFairWeather('it stops the whole page');
    await context.route('**/npm/**', async (route) => {
      await new Promise((resolve) => setTimeout(resolve, 5000));
      await route.continue();
    });
    const person = await open('/', { pace: 0 });
    const { address } = await prepareCanvas(page, person, [{ type, title: 'Stuck', code }]);
    const first = await context.newPage();
    // Waits until the loop runs, because a page that is closed while it loads doesn't count as stuck.
    const looping = first.waitForEvent('console', {
      predicate: (message) => message.text() === 'Looping',
      timeout: 90_000,
    });
    first.goto(address).catch(() => {});
    await looping;
    await first.close();

    await page.goto(address);
    await expect(page.getByText('This page got stuck the last time it ran')).toBeVisible();
    await look('canvas stuck page');
    await expect(canvasPage(page, 'Stuck').locator('h1')).toHaveCount(0);
  });
}
