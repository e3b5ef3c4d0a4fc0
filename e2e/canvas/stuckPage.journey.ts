import { canvasPage, prepareCanvas } from '../support/canvas';
import { chromiumWith } from '../support/chromiumWith';
import { expect, needsFairWeather, test } from '../test';

// As phones' browsers do: a page in a sandbox shares the process of the app.
test.use(chromiumWith(() => ['--disable-features=IsolateSandboxedIframes,IsolateOrigins,site-per-process']));

const LOOP = 'for (let n = 0; n < 1; );';

for (const [type, code] of [
  ['html', `<h1>Tides</h1><script>${LOOP}</script>`],
  // Its libraries take longer to come than a page takes to prove that it answers.
  ['react', `export default function Tides() { ${LOOP} }`],
] as const) {
  test(`an endless loop in a page of the type ${type} stops the app once, and then waits for its user`, async ({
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
    first.goto(address).catch(() => {});
    const isStuck = () =>
      Promise.race([
        first.evaluate(() => document.querySelector('iframe') === null).catch(() => false),
        new Promise((resolve) => setTimeout(resolve, 2000, 'stuck')),
      ]);
    await expect.poll(isStuck, { timeout: 90_000 }).toBe('stuck');
    await first.close();

    await page.goto(address);
    await expect(page.getByText('This page got stuck the last time it ran')).toBeVisible();
    await look('canvas stuck page');
    await expect(canvasPage(page, 'Stuck').locator('h1')).toHaveCount(0);
  });
}
