/*
 * Journeys about what stays on screen and focused when the user navigates, zooms or has a small
 * window. They set a viewport or scroll with the real mouse wheel, then check focus and visibility
 * in the viewport instead of mere presence in the page. The tests of meetings reach their rows
 * through openPastMeetings, which returns once a briefing row is visible.
 */
import type { Page } from '@playwright/test';
import { composerField, toolsSheet } from './support/composer';
import { startCall } from './support/liveCall';
import { expect, test } from './test';

async function openPastMeetings(page: Page) {
  await page.getByRole('tab', { name: /^Past/ }).click();
  await expect(page.getByRole('button', { name: /Briefing before/ }).first()).toBeVisible();
}

test('after going back, a long list has the same position and focus as before', async ({ page, open }) => {
  await open('/meetings', { meetings: { count: 45 }, pace: 0 });
  await openPastMeetings(page);
  const row = page.getByRole('button', { name: /Weekly meeting 25/ });
  // The wheel scrolls whatever lies under the pointer, so the pointer has to be over the list
  // first.
  await page.mouse.move(200, 600);
  // Each round scrolls 400 px further and looks for 200 ms, so a miss costs little before the next
  // round.
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    await expect(row).toBeInViewport({ timeout: 200 });
  }).toPass();

  // press() focuses the row before it sends Enter, and that is the focus expected after going
  // back.
  await row.press('Enter');
  await expect(page.getByRole('heading', { name: /Weekly meeting 25/ })).toBeVisible();
  await page.goBack();
  await expect(row).toBeFocused();
  await expect(row).toBeInViewport();
});

test('an icon button shows its name while the mouse is over it', async ({ page, open }) => {
  await open();
  const tools = page.getByRole('button', { name: 'Tools', exact: true });
  await tools.hover();
  await expect(tools).toHaveAttribute('title', 'Tools');
});

test('at 400 % zoom, a chat still shows messages, and a call its buttons', async ({ page, open }) => {
  // A window of 1280 by 1024 pixels has 320 by 256 CSS pixels at 400 %.
  const height = 256;
  await page.setViewportSize({ width: 320, height: 700 });
  await open('/', { contexts: true, pace: 0 });
  await composerField(page).pressSequentially('@');
  await toolsSheet(page).getByRole('checkbox', { name: 'Boat papers' }).click();
  await toolsSheet(page).getByRole('button', { name: 'Done' }).click();
  await page.setViewportSize({ width: 320, height });
  // The field's top edge has to lie below 0.7 × 256 = 179.2 px, which leaves that much height
  // above it for the messages.
  await expect.poll(async () => (await composerField(page).boundingBox())?.y).toBeGreaterThan(0.7 * height);
  await composerField(page).fill('A line\n'.repeat(8));
  // Ratio 1 requires the whole button to be visible, even with eight lines in the field.
  await expect(page.getByRole('button', { name: 'Send message' })).toBeInViewport({ ratio: 1 });
  await composerField(page).fill('');
  await startCall(page);
  await expect(page.getByRole('button', { name: 'End session' })).toBeInViewport({ ratio: 1 });
});

test.describe('in a low window', () => {
  test.use({ viewport: { width: 640, height: 360 } });

  test('in a low window, title and tabs scroll with the content, and a tab keeps the focus', async ({
    page,
    open,
  }) => {
    await open('/meetings', { meetings: { count: 1 }, pace: 0 });
    await openPastMeetings(page);
    await page
      .getByRole('button', { name: /Briefing before/ })
      .first()
      .click();
    const title = page.getByRole('heading', { name: /Briefing before/ });
    const transcript = page.getByRole('tab', { name: 'Transcript' });
    await transcript.press('Enter');
    // The search field shows that the panel has opened, so the Tab presses start from the finished
    // layout.
    await expect(page.getByRole('textbox', { name: 'Search transcript' })).toBeVisible();
    await page.keyboard.press('Tab');
    await page.keyboard.press('Tab');
    await expect(transcript).toBeFocused();

    await page.mouse.move(300, 200);
    await page.mouse.wheel(0, 300);
    await expect(title).not.toBeInViewport();
  });
});
