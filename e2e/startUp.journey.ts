/*
 * Checks what happens while the app starts: how much script it loads, which requests it sends, and
 * how it copes with failures, older browsers and frames. Most tests install routes, a fake clock
 * or a request listener first and only then call `open`, because whatever the page does before
 * that would escape them.
 */
import type { Page } from '@playwright/test';
import { fetchedScripts } from './support/scriptSizes';
import { expect, openSignInForm, test } from './test';

async function expectScriptsWithin(page: Page, kB: number) {
  const fetched = await fetchedScripts(page);
  const advice = `${fetched.list}. Load something later: .expo/browser-scripts.txt tells what is in them`;
  // `advice` becomes the failure message, so a broken limit lists the fetched scripts at once.
  expect(fetched.kB, advice).toBeLessThanOrEqual(kB);
}

test('the sign-in form needs at most 500 kB of scripts', async ({ page }) => {
  await page.goto('/');
  await openSignInForm(page);
  await expectScriptsWithin(page, 500);
});

test('the home screen needs at most 1,200 kB of scripts', async ({ page, open }) => {
  await open();
  await expect(page.locator('textarea')).toBeVisible();
  await expectScriptsWithin(page, 1200);
});

test('the splash screen also disappears in a browser without `:has`', async ({ page, open }) => {
  await page.route('/', async (route) => {
    const response = await route.fetch();
    // Turns `:has(` into a selector that no browser knows, so the browser drops these rules as one
    // without support would.
    await route.fulfill({ response, body: (await response.text()).replaceAll(':has(', ':unknown(') });
  });
  await open('/');
});

test('the app retries if the code of a screen fails to load', async ({ page, open }) => {
  let refused = 0;
  // Counts every matching request, including those let through. Counts 0 and 1 are aborted and the
  // third request passes, so a total above 2 proves that the app tried again.
  await page.route(/\/js\/web\/(?!entry)/, (route) => (refused++ < 2 ? route.abort() : route.continue()));
  await open();
  await expect(page.locator('textarea')).toBeVisible();
  expect(refused).toBeGreaterThan(2);
});

test('settings that the service couldn’t send at the start are requested again', async ({ page, open }) => {
  await page.clock.install();
  let [isDown, requests] = [true, 0];
  await page.route('**/api/mobile/config', (route) => {
    requests++;
    return isDown ? route.fulfill({ status: 503 }) : route.continue();
  });
  await open();
  await page.clock.runFor(5000);
  // Polls because the fake clock fires timers at once, while the requests they cause take real
  // time.
  await expect.poll(() => requests).toBe(2);
  isDown = false;
  await page.clock.runFor(31_000);
  await expect.poll(() => requests).toBe(3);
  await page.clock.runFor(31_000);
  // After the third request has succeeded, another 31 seconds must not bring a fourth.
  expect(requests).toBe(3);
});

test('the start sends each request only once', async ({ page, open }) => {
  const requests: string[] = [];
  page.on('request', (request) => requests.push(`${request.method()} ${new URL(request.url()).pathname}`));
  await open();
  await expect(page.locator('textarea')).toBeVisible();
  // The chats are among the last requests.
  await expect.poll(() => requests).toContain('GET /backend/sg/rest/v1/chats');
  await page.waitForLoadState('networkidle');
  const once = ['/api/mobile/config', '/api/health/services', '/api/user/init', '/api/user/profile'];
  // Compares sorted lists, as the order of arrival may vary. A repeated request would make the
  // left list longer and fail.
  expect(requests.filter((request) => once.some((path) => request.endsWith(path))).toSorted()).toEqual(
    once.map((path) => `GET ${path}`).toSorted(),
  );
});

test('the app doesn’t start in a frame of another website, even if the host sends no header', async ({
  page,
  open,
}) => {
  await open();
  await page.route('/framed', async (route) => {
    const response = await route.fetch({ headers: { accept: 'text/html' } });
    // The given headers replace those of the response, so none that forbids framing reaches the
    // browser.
    await route.fulfill({ response, headers: { 'content-type': 'text/html' } });
  });
  const body = '<html lang="en"><title>Game</title><iframe title="Game" src="/framed"></iframe>';
  await page.route('/trap', (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.goto('/trap');
  const app = page.frameLocator('iframe');
  // Proves that the document has arrived in the frame. Otherwise the missing `#root` below could
  // just mean an empty frame.
  await expect(app.locator('title')).toBeAttached();
  await page.waitForTimeout(1000);
  await expect(app.locator('#root')).toHaveCount(0);
});
