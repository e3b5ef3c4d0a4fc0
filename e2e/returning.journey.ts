/*
 * Journeys that take the page out of use, move a fake clock on, bring it back and check what is
 * loaded and shown. Each test installs the clock before it opens the app, so that the app's timers
 * follow fake time. Meetings from elsewhere are posted with requestAs instead of through the
 * interface, so only a reload on return is expected to show them.
 */
import { topButton } from './support/button';
import { openContext } from './support/contexts';
import { requestAs } from './support/requestAs';
import { setVisibility } from './support/setVisibility';
import { expect, needsFairWeather, test } from './test';

test('a return to the app loads only what is old, and shows what was made on another device', async ({
  page,
  open,
}) => {
  needsFairWeather('counts its requests');
  await page.clock.install();
  const person = await open('/meetings', { meetings: {} });
  await expect(page.getByRole('tab', { name: /^Past/ })).toBeVisible();
  let requested: string[] = [];
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (request.method() === 'GET' && /\/(api|rest)\//.test(pathname)) requested.push(pathname);
  });

  // The list is emptied after the hidden time has passed, so it holds only what was requested from
  // the return on. '01' becomes '01:00', one minute. The last 500 ms let short timers fire before
  // the caller checks.
  async function returnAfter(minutes: string) {
    await setVisibility(page, 'hidden');
    await page.clock.fastForward(`${minutes}:00`);
    requested = [];
    await setVisibility(page, 'visible');
    await page.clock.runFor(500);
  }
  await returnAfter('01');
  expect(requested).not.toContain('/api/meetings');
  const body = { title: 'Crew call', transcript_text: 'Asha: High water is at noon.' };
  await requestAs(page, person, 'POST', '/api/meetings', body);
  await returnAfter('02');
  await expect(page.getByText('Crew call').first()).toBeVisible();
});

test('a window that stayed visible beside another one loads what is old once the user returns to it', async ({
  page,
  open,
}) => {
  await page.clock.install();
  const person = await open('/meetings', { meetings: {} });
  await expect(page.getByRole('tab', { name: /^Past/ })).toBeVisible();
  const setFocus = (hasFocus: boolean) =>
    page.evaluate((hasFocus) => {
      // An event alone doesn't change what hasFocus() returns, so both are set. Visibility stays
      // untouched, which is the case tested here.
      document.hasFocus = () => hasFocus;
      dispatchEvent(new FocusEvent(hasFocus ? 'focus' : 'blur'));
    }, hasFocus);
  await setFocus(false);
  const body = { title: 'Crew call', transcript_text: 'Asha: High water is at noon.' };
  await requestAs(page, person, 'POST', '/api/meetings', body);
  await page.clock.fastForward('03:00');
  await setFocus(true);
  await expect(page.getByText('Crew call').first()).toBeVisible();
});

test('an open PDF isn’t loaded again, which would show its first page', async ({ page, open }) => {
  await page.clock.install();
  await page.addInitScript(() => Object.defineProperty(navigator, 'pdfViewerEnabled', { value: true }));
  await open('/projects', { contexts: true });
  await openContext(page, 'Harbour festival', 'Documents');
  await topButton(page, 'Preview Permit.pdf').click();
  await expect(page.locator('iframe[src^="blob:"]')).toBeVisible();
  await setVisibility(page, 'hidden');
  await page.clock.fastForward('05:00');
  let reloads = 0;
  // Counting starts once the preview is open, so its first load isn't included.
  page.on('request', (request) => {
    if (request.url().endsWith('/content')) reloads++;
  });
  // The context itself is loaded again at the same moment.
  const reload = page.waitForResponse(/\/api\/projects\/[\w-]+\?documents=0/);
  await setVisibility(page, 'visible');
  // Without this wait, zero could merely mean that nothing had been reloaded yet.
  await reload;
  expect(reloads).toBe(0);
});
