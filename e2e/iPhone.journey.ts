/*
 * Runs the app under an iPhone's user agent and checks behaviour that depends on it: the layout
 * around the keyboard, the zooming of fields and the download of a PDF. The browser itself isn't
 * Safari, so the tests replace what it lacks, such as a changing `visualViewport`, through scripts
 * added before the app opens. `showOnly` then changes that replacement and returns the check for
 * the visible part.
 */
import type { Locator, Page } from '@playwright/test';
import { composerField, toolsSheet } from './support/composer';
import { expect, test } from './test';

const SAFARI =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.5 Mobile/15E148 Safari/604.1';

test.use({ userAgent: SAFARI });

const viewport = (page: Page) => page.locator('meta[name="viewport"]');
// iPhones allow zooming in spite of `maximum-scale`, which axe-core doesn't know.
test.afterEach(({ page }) => viewport(page).evaluate((meta) => meta.removeAttribute('content')));

/**
 * Simulates an iPhone's keyboard: only the part of the page from `top` to `bottom` stays visible. Returns a function
 * that expects elements to be in that part.
 */
async function showOnly(page: Page, seen: { top: number; bottom: number }) {
  // Works only with the replaced `visualViewport`, as the properties of the real one are
  // read-only. The event tells the app about the new values, which assigning them doesn't.
  await page.evaluate(({ top, bottom }) => {
    const view = window.visualViewport as VisualViewport;
    Object.assign(view, { height: bottom - top, pageTop: top, offsetTop: top });
    view.dispatchEvent(new Event('resize'));
  }, seen);
  return async (...parts: Locator[]) => {
    // Each part is measured repeatedly until it fits, because the layout follows the event with a
    // delay. A part without a box fails the first comparison and is tried again.
    for (const part of parts)
      await expect(async () => {
        const box = await part.boundingBox();
        expect(box?.y).toBeGreaterThanOrEqual(seen.top);
        expect((box?.y ?? 0) + (box?.height ?? 0)).toBeLessThanOrEqual(seen.bottom);
      }).toPass();
  };
}

test('the keyboard doesn’t cover a screen or a sheet, and small fields don’t zoom the page', async ({
  page,
  open,
  look,
}) => {
  // Has to be in place before the app loads, so that the app listens to the object that `showOnly`
  // changes later.
  await page.addInitScript(() => {
    const view = { height: innerHeight, width: innerWidth, scale: 1, pageTop: 0, offsetTop: 0 };
    Object.defineProperty(window, 'visualViewport', { value: Object.assign(new EventTarget(), view) });
  });
  await open();
  await expect(viewport(page)).toHaveAttribute('content', /maximum-scale=1$/);

  const header = page.getByRole('button', { name: 'All chats', exact: true });
  await composerField(page).focus();
  // Leaves 580 pixels visible, with the top moved down by 180, as when the page is pushed up by
  // the keyboard.
  const expectSeen = await showOnly(page, { top: 180, bottom: 760 });
  await expectSeen(header, composerField(page));
  await look('keyboard');

  await page.getByRole('button', { name: 'Tools', exact: true }).click();
  await expectSeen(toolsSheet(page));
  await page.keyboard.press('Escape');
  const expectAll = await showOnly(page, { top: 0, bottom: 915 });
  await expectAll(header);
  // Once the keyboard is gone, the field has to return below 760, into the part that was covered.
  await expect.poll(async () => (await composerField(page).boundingBox())?.y).toBeGreaterThan(760);
});

test('a PDF, of which an iPhone shows only the first page, can be downloaded', async ({ page, open }) => {
  // Claims a PDF viewer, as an iPhone does, although this browser has none.
  await page.addInitScript(() =>
    Object.defineProperty(Navigator.prototype, 'pdfViewerEnabled', { value: true }),
  );
  await open('/projects', { contexts: true });
  await page.getByRole('button', { name: /^Harbour festival/ }).click();
  await page.getByRole('tab', { name: 'Documents' }).click();
  await page.getByRole('button', { name: 'Permit.pdf' }).first().click();
  await expect(page.locator('iframe[title="Permit.pdf"]')).toBeVisible();
  // This browser has no PDF viewer, so the frame starts a download too, under another name.
  const download = page.waitForEvent('download', (file) => file.suggestedFilename() === 'Permit.pdf');
  // The wait for the download began before this click, so even an immediate download is caught.
  await page.getByRole('button', { name: 'Open in browser' }).click();
  await download;
});
