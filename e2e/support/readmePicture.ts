/*
 * Walks through the app as one signed-in person and photographs four screens in turn, alternating
 * between light and dark. The images stay in memory as PNG buffers, and the order in which they
 * are taken is their order from left to right. At the end a second page lays them out in a row,
 * and a screenshot of that row becomes the file.
 */
import path from 'node:path';
import { expect, test } from '../test';
import { button } from './button';
import { expectSaveStatus } from './canvas';
import { say } from './composer';
import { goByDrawer } from './drawer';
import { findHomeRow } from './home';

// Draws docs/app.png, the picture at the top of the README: `npm run picture`.

const PHONE = { width: 390, height: 800 };
/** Pictures load and animations end in this time. */
const SETTLING_MS = 1000;
/** Hides the paper texture, which doubles the file's size. */
const WITHOUT_PAPER = '[style*="grain"], [style*="fiber"] { display: none }';

test.use({ viewport: PHONE });

test('four screens of the ready account, side by side', async ({ page, open, browser }) => {
  const screens: Buffer[] = [];
  async function takeScreen(colorScheme: 'light' | 'dark') {
    await page.emulateMedia({ colorScheme });
    // Moves the mouse into the corner, so that no control is drawn as hovered after the last
    // click.
    await page.mouse.move(0, 0);
    await page.waitForTimeout(SETTLING_MS);
    screens.push(await page.screenshot({ style: WITHOUT_PAPER }));
  }

  await open('/', { workspace: true, name: 'Maya Lindqvist', pace: 0 });
  const chat = await findHomeRow(page, /^Resume/);
  await takeScreen('light');

  await chat.click();
  await expect(page.getByText('And if it rains?')).toBeVisible();
  await takeScreen('dark');

  await goByDrawer(page, 'Meetings');
  await page.getByRole('tab', { name: 'Past' }).click();
  await button(page, /^Harbour board, fourth/).click();
  await expect(page.getByRole('tab', { name: 'Transcript' })).toBeVisible();
  await takeScreen('light');

  await page.goto('/');
  await say(page, 'Write a document');
  await expectSaveStatus(page, 'Saved');
  await takeScreen('dark');

  // Four images of 390 px with 6 px borders and three gaps of 24 px take 1680 px; the 1760 px here
  // leave room, so the row isn't squeezed.
  const sheet = await browser.newPage({ viewport: { width: 4 * PHONE.width + 200, height: PHONE.height } });
  await sheet.setContent(`
    <style>
      body { margin: 0 }
      main { display: inline-flex; gap: 24px }
      img { border: 6px solid #57504b; border-radius: 28px }
    </style>
    <main>${screens.map((png) => `<img src="data:image/png;base64,${png.toString('base64')}">`).join('')}</main>`);
  // `inline-flex` makes `main` only as wide as its images, and without a background the gaps and
  // rounded corners stay transparent.
  await sheet
    .locator('main')
    .screenshot({ path: path.join(__dirname, '../../docs/app.png'), omitBackground: true });
  await sheet.close();
});
