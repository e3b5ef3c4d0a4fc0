/*
 * These tests follow files through the library: uploading, previewing, renaming, downloading,
 * deleting and adding them to a chat. Cards in the grid open a lightbox, which has its own place
 * in the browser's history and steps through the same list as the grid, so several tests check
 * both together. Some prepare the service through `open` and `prepare`, while others intercept
 * requests in the page to delay, change or fail them. Such routes have to be registered before the
 * step that sends the request.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { say, send } from '../support/composer';
import { conversation } from '../support/conversation';
import { goByDrawer } from '../support/drawer';
import { requestAs } from '../support/requestAs';
import { scrollTo } from '../support/scrollTo';
import { setVisibility } from '../support/setVisibility';
import { expect, expectAccessible, needsFairWeather, test } from '../test';

/**
 * Returns the bytes of a file that the local service uses, so that downloads and uploads can be
 * compared with the source.
 */
const sample = (name: string) =>
  readFileSync(path.join(__dirname, '../../local-service/assistant/files', name));
/**
 * A name given as a string also matches parts of longer names. The full stop after the title keeps
 * "Picture 1" from matching the card of "Picture 10".
 */
const card = (page: Page, title: string) =>
  page.getByTestId('library-grid').getByRole('button', { name: `${title}. ` });
/**
 * The match has to be exact for the same reason, and because it proves which file is open after a
 * step.
 */
const lightbox = (page: Page, title: string) => page.getByRole('dialog', { name: title, exact: true });

test('files are uploaded until the storage is full, and deleting one frees space', async ({
  page,
  open,
  prepare,
  look,
}) => {
  // Each test file has 600 bytes. One.pdf fits into the 1000, Two.pdf is still accepted at 600 and
  // brings the total to 1200, and Three.pdf is refused.
  const person = await open('/library', { storageLimit: 1000 });
  await expect(page.getByText('Your Library is empty')).toBeVisible();
  await look('empty');
  // Uploads all the names in one selection. The wait for the file chooser starts before the press
  // that opens it, since the event isn't repeated.
  async function upload(...names: string[]) {
    await topButton(page, /^Upload/).click();
    const chooser = page.waitForEvent('filechooser');
    await button(page, /^Files\. PDF/).click();
    const pdf = (name: string) => ({ name, mimeType: 'application/pdf', buffer: Buffer.alloc(600) });
    await (await chooser).setFiles(names.map(pdf));
  }

  // The web host refuses large files with this status.
  const path = '/api/gallery/assets/upload';
  // The fault hits the first upload, Huge.pdf. One.pdf from the same selection still has to
  // arrive, which gives "1 item" below. In this test, `path` is the address of the endpoint and
  // hides the Node module of that name.
  await prepare('POST', 'faults', { for: person.id, path, status: 413 });
  await upload('Huge.pdf', 'One.pdf');
  await expect(page.getByText('Huge.pdf: File too large')).toBeVisible();
  await look('too large');
  await button(page, 'OK').click();
  await expect(page.getByText('1 item')).toBeVisible();

  await upload('Two.pdf', 'Three.pdf');
  await expect(page.getByText('Storage limit reached')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByRole('img', { name: 'Storage full. 1.2 KB / 1000 B' })).toBeVisible();
  await expect(page.getByText('2 items')).toBeVisible();
  // The preview appears later, without a reload.
  await expect(card(page, 'Two.pdf').getByRole('img', { name: 'Two.pdf' })).toBeVisible({ timeout: 15_000 });
  // With the storage full, the app already refuses at this button, before a file has been chosen.
  await button(page, 'Upload to Library').click();
  await expect(page.getByText('Delete Library items before uploading.')).toBeVisible();
  await button(page, 'OK').click();

  await card(page, 'One.pdf').click();
  await button(page, 'Delete').click();
  // The lightbox has a button with the same name, so the press is limited to the confirmation
  // dialog.
  await button(page.getByRole('dialog', { name: 'Delete', exact: true }), 'Delete').click();
  // The lightbox doesn't close after the deletion but moves on to the file that is left, now the
  // first of one.
  await expect(lightbox(page, 'Two.pdf').getByText('1 / 1')).toBeVisible();
  await button(lightbox(page, 'Two.pdf'), 'Close').click();
  await expect(page.getByRole('img', { name: 'Account storage. 600 B / 1000 B' })).toBeVisible();
});

test('a photo that is too large for a request is compressed, and arrives', async ({ page, open }) => {
  await open('/library');
  // Noise can hardly be compressed.
  const photo = await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(3000, 2000);
    const context = canvas.getContext('2d');
    const pixels = context?.createImageData(canvas.width, canvas.height);
    pixels?.data.forEach((_, index) => {
      // Each pixel takes four values: red, green, blue and opacity. Indexes 3, 7, 11 and so on are
      // the opacity and stay at 255, while the others are random.
      pixels.data[index] = index % 4 === 3 ? 255 : Math.random() * 255;
    });
    if (pixels) context?.putImageData(pixels, 0, 0);
    const blob = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 });
    // Only serialisable values can leave `evaluate`, so the bytes travel as an array of numbers
    // and become a buffer again below.
    return Array.from(new Uint8Array(await blob.arrayBuffer()));
  });
  await topButton(page, /^Upload/).click();
  const chooser = page.waitForEvent('filechooser');
  await button(page, /^Files\. PDF/).click();
  await (await chooser).setFiles({ name: 'Beach.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(photo) });
  await expect(card(page, 'Beach.jpg')).toBeVisible();
});

test('each kind of file has a preview, and is renamed and downloaded unchanged', async ({
  page,
  open,
  look,
}) => {
  await open('/library', { library: true });
  await expect(card(page, 'Harbour at dusk').getByRole('img', { name: 'Harbour at dusk' })).toBeVisible();
  await look('grid');
  await card(page, 'Harbour at dusk').click();

  // Title, source file and a selector for the preview. The order has to be that of the library,
  // because the loop reaches each file with "Next" from the one before.
  const kinds = [
    ['Harbour at dusk', 'harbour-at-dusk.jpg', 'img[alt="Harbour at dusk"]'],
    ['Evening swell', 'evening-swell.mp4', 'video'],
    ['Harbour waltz', 'harbour-waltz.mp3', 'text="HW"'],
    ['three-islands-in-a-day.pdf', 'three-islands-in-a-day.pdf', 'img[alt$=".pdf"]'],
    ['boats.csv', 'boats.csv', 'text="CSV"'],
  ] as const;
  for (const [index, [title, file, preview]] of kinds.entries()) {
    await expect(lightbox(page, title).locator(preview)).toBeVisible();
    await look(file);
    // The index makes each name unique, so the lightbox can be found by its new title before the
    // download starts. That also waits until the renaming is visible.
    await page.getByRole('textbox', { name: 'Name' }).fill(`Kept ${index}`);
    await button(page, 'Save').click();
    const download = page.waitForEvent('download');
    await topButton(lightbox(page, `Kept ${index}`), 'Download').click();
    // The space becomes an underscore and the extension is added again: "Kept 0" is saved as
    // Kept_0.jpg.
    expect((await download).suggestedFilename()).toBe(`Kept_${index}${path.extname(file)}`);
    // Comparing the bytes shows that neither the renaming nor the download has altered the
    // content.
    expect(readFileSync(await (await download).path()).equals(sample(file))).toBe(true);
    // This is pressed after boats.csv too, so the library needs at least one more file behind it.
    await button(page, 'Next').click();
  }
  await expectAccessible(page);
  await page.keyboard.press('Escape');

  await page.getByRole('tab', { name: 'Uploaded' }).click();
  await expect(page.getByText('2 items')).toBeVisible();

  // The app must not save the error as the file.
  await page.route('**/api/gallery/assets/*/content', (route) => route.fulfill({ status: 503 }));
  // "Kept 4" is boats.csv, the last entry of the list above.
  await card(page, 'Kept 4').click();
  await topButton(lightbox(page, 'Kept 4'), 'Download').click();
  await expect(page.getByText('Download failed')).toBeVisible();
});

test('a song keeps its cover when the library is loaded again, although the cover’s link is new', async ({
  page,
  open,
}) => {
  // The clock has to be replaced before the page loads, so that the app's own timers follow it.
  await page.clock.install();
  await open('/library', { library: true });
  const cover = card(page, 'Morning announcement').locator('img');
  // The cover has to be fully visible first, otherwise there would be nothing to keep.
  await expect(cover).toHaveCSS('opacity', '1');
  // A locator would also find a replacement. The handle stays bound to this one element and so
  // reveals whether it was exchanged.
  const shown = await cover.elementHandle();
  await setVisibility(page, 'hidden');
  // Five minutes pass while the page is hidden, and the app fetches the list again when it becomes
  // visible.
  await page.clock.fastForward('05:00');
  const reload = page.waitForResponse(/\/api\/gallery\/assets\?/);
  await setVisibility(page, 'visible');
  await (await reload).finished();
  // The clock is under the test's control, so time has to be moved on for the new list to be
  // drawn.
  await page.clock.runFor(1000);
  expect(await shown?.evaluate((element) => element.isConnected)).toBe(true);
});

test('the lightbox loads more files before it reaches the last one', async ({ page, open }) => {
  await open('/library', { libraryPictures: 26 });
  await card(page, 'Picture 1').click();
  // Each press is made in the lightbox of the expected picture, so none can be lost or land twice.
  // The list has to grow on the way, because its second part starts at offset 24.
  for (let shown = 1; shown < 26; shown++) await button(lightbox(page, `Picture ${shown}`), 'Next').click();
  await expect(lightbox(page, 'Picture 26').getByText('26 / 26')).toBeVisible();
  await expect(button(page, 'Next')).toBeHidden();
  // The focused button has disappeared, so the focus has to move elsewhere.
  await expect(lightbox(page, 'Picture 26').locator(':focus')).toHaveCount(1);
  await page.keyboard.press('ArrowLeft');
  await expect(lightbox(page, 'Picture 25')).toBeVisible();

  // One step back closes the lightbox although 25 pictures were passed, so moving between pictures
  // must not add history entries.
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page).toHaveURL('/library');
});

test('after a lightbox was closed by its button, the browser’s back button leaves the screen', async ({
  page,
  open,
}) => {
  await open('/library', { libraryPictures: 1 });
  await card(page, 'Picture 1').click();
  // The second click comes while the lightbox is closing. If it went back in the history as well,
  // the user would leave the library.
  await button(lightbox(page, 'Picture 1'), 'Close').dblclick();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page).toHaveURL('/library');
  await page.goBack();
  await expect(page).not.toHaveURL('/library');
  await page.goForward();
  await expect(card(page, 'Picture 1')).toBeVisible();
});

test('the browser’s back button closes the lightbox at its own entry', async ({ page, open }) => {
  await open('/', { libraryPictures: 1 });
  await goByDrawer(page, 'Library');
  await card(page, 'Picture 1').click();
  await expect(lightbox(page, 'Picture 1')).toBeVisible();
  // The key identifies an entry of the history list. It stays the same as long as that entry is
  // the current one, even if its address is replaced.
  const readEntry = () => page.evaluate(() => navigation.currentEntry?.key);
  const entry = await readEntry();
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // If the page had added an entry, Chrome's next back press would leave the app.
  expect(await readEntry()).toBe(entry);
});

test('an open file stays open while another is deleted, and the list shows if more files fail to load', async ({
  page,
  open,
  look,
}) => {
  await open('/library', { libraryPictures: 26 });
  // The first 24 pictures load normally, and just the request for the rest fails.
  await page.route('**/api/gallery/assets?*offset=24*', (route) => route.fulfill({ status: 500 }));
  await scrollTo(page, page.getByText('Failed to load Library.'));
  await expect(page.getByText('Failed to load Library.')).toBeInViewport();
  await look('failed page');
  // The route has to go before the retry, which would otherwise fail again.
  await page.unrouteAll();
  await button(page, 'Retry').click();
  await expect(page.getByText('Failed to load Library.')).toBeHidden();

  await card(page, 'Picture 23').click();
  // Holds the function that lets the intercepted deletion continue, so the test decides when the
  // service receives it.
  const releaseDeletion: (() => void)[] = [];
  await page.route('**/api/gallery/assets/*', async (route) => {
    if (route.request().method() === 'DELETE')
      await new Promise<void>((resolve) => releaseDeletion.push(resolve));
    await route.fallback();
  });
  await button(page, 'Delete').click();
  await button(page.getByRole('dialog', { name: 'Delete', exact: true }), 'Delete').click();
  await button(lightbox(page, 'Picture 23'), 'Next').click();
  // This is typed while the deletion is still held back, and must survive the change of the list.
  await page.getByRole('textbox', { name: 'Name' }).fill('Half a na');
  // The request reaches the route some time after the press. Releasing earlier would do nothing,
  // and the deletion would then hang.
  await expect.poll(() => releaseDeletion).toHaveLength(1);
  releaseDeletion[0]?.();
  // Picture 24 was number 24 of 26. Without Picture 23 before it, it is number 23 of 25.
  await expect(lightbox(page, 'Picture 24').getByText('23 / 25')).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Name' })).toHaveValue('Half a na');
});

test('if another device has deleted the open file, the app says so and shows the next one', async ({
  page,
  open,
}) => {
  const person = await open('/library', { libraryPictures: 3 });
  await card(page, 'Picture 2').click();
  const { assets } = await (
    await requestAs(page, person, 'GET', '/api/gallery/assets?limit=10&offset=0')
  ).json();
  const { id } = assets.find(({ title }: { title: string }) => title === 'Picture 2');
  // The request goes past the app's screen, so the open lightbox still shows the deleted file
  // until the renaming fails.
  await requestAs(page, person, 'DELETE', `/api/gallery/assets/${id}`);

  await page.getByRole('textbox', { name: 'Name' }).fill('Second');
  await button(page, 'Save').click();
  await expect(page.getByText('It may have been deleted.')).toBeVisible();
  await button(page, 'OK').click();
  // Pictures 1 and 3 are left, so Picture 3 is now the second of two.
  await expect(lightbox(page, 'Picture 3').getByText('2 / 2')).toBeVisible();
});

test('a picture and a document are added from the library to a new chat', async ({ page, open }) => {
  needsFairWeather('counts the uploads, and a message whose upload fails waits for the user');
  await open('/', { library: true });
  // This creates an earlier chat, so that it can be told apart from the new one below.
  await say(page, 'Hello there');

  for (const title of ['Harbour at dusk', 'boats.csv']) {
    await goByDrawer(page, 'Library');
    await card(page, title).click();
    await button(page, 'Add to chat').click();
    // The attachment from the first round has to survive the second trip to the library, so the
    // count goes from 1 to 2.
    await expect(page.getByLabel('Remove attachment')).toHaveCount(title === 'boats.csv' ? 2 : 1);
  }
  await expect(conversation(page).getByText('Hello there', { exact: true })).toBeHidden();

  const sent: number[] = [];
  page.on('response', async (response) => {
    // The service's answer contains the size it received, so an empty or broken upload would be
    // noticed.
    if (response.url().endsWith('/api/attachments/upload')) sent.push((await response.json()).size);
  });
  await send(page, 'What are these?');
  await expect.poll(() => sent).toHaveLength(2);
  // Just the document is compared by its size. For the picture, it is enough that a second upload
  // took place.
  expect(sent).toContain(sample('boats.csv').length);
});

test('a large video without a poster isn’t downloaded before it is opened', async ({ page, open, look }) => {
  // Passes the real list on, but gives every file a size of 80,000,000 bytes. This avoids having
  // to store a file that large.
  await page.route('**/api/gallery/assets?*', async (route) => {
    const { assets, ...list } = await (await route.fetch()).json();
    const sized = assets.map((asset: object) => ({ ...asset, file_size_bytes: 80_000_000 }));
    await route.fulfill({ json: { ...list, assets: sized } });
  });
  await open('/library', { library: true });
  const video = card(page, 'Evening swell');
  await expect(video.getByText('MP4')).toBeVisible();
  await look('large video');
  // Without a video element in the page, the grid has nothing that could start loading the video.
  await expect(page.locator('video')).toHaveCount(0);
  await video.click();
  await expect(page.locator('video')).toHaveCount(1);
});
