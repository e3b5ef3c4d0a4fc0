/*
 * Follows files on their way into a message, from the list of sources, the clipboard, a drag or
 * the library. The tests share a real photo, a tiny HEIF picture and a CSV table with one row, and
 * vary the names and types under which these are handed over. In the tests that send, a file is
 * first listed by attached, then leaves the composer with its message, and is finally named in the
 * reply. Several tests slow down an upload, the clipboard or a download to see which message a
 * file or a typed word ends up in.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { attach, attached, chooseTool, composerField, send, sendButton } from '../support/composer';
import { conversation } from '../support/conversation';
import { goByDrawer } from '../support/drawer';
import { expect, expectAccessible, test } from '../test';

/**
 * The path starts from this folder, so the tests can be run from another working directory.
 */
const PHOTO_FILE = path.join(__dirname, '../../local-service/assistant/files/harbour-at-dusk.jpg');
const PHOTO = readFileSync(PHOTO_FILE);

/** A picture of 64 by 48 pixels. Its header says HEIF, but its pixels are AV1, which Chromium can decode. */
const HEIF = Buffer.from(
  'AAAAHGZ0eXBtaWYxAAAAAGF2aWZoZWljbWlhZgAAAOptZXRhAAAAAAAAACFoZGxyAAAAAAAAAABwaWN0AAAAAAAAAAAAAAAAAAAAAA5waXRtAAAAAAABAAAAImlsb2MAAAAAREAAAQABAAAAAAEOAAEAAAAAAAAAIgAAACNpaW5mAAAAAAABAAAAFWluZmUCAAAAAAEAAGF2MDEAAAAAamlwcnAAAABLaXBjbwAAABNjb2xybmNseAACAAIABoAAAAAMYXYxQ4EADAAAAAAUaXNwZQAAAAAAAABAAAAAMAAAABBwaXhpAAAAAAMICAgAAAAXaXBtYQAAAAAAAAABAAEEgYIDhAAAACptZGF0EgAKBhgVf72BCDIWGAAKKKKEALTbetPx2e90VwL1BBihgA==',
  'base64',
);

/** A CSV file with the type that browsers report on Windows with Excel. */
const csv = (name: string) => ({
  name,
  mimeType: 'application/vnd.ms-excel',
  buffer: Buffer.from('boat,seats\nTern,30\n'),
});

test('of three attached files, one is removed, one is too large, and one is sent', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0 });
  await attach(page, 'Document', [csv('boats.csv'), csv('crew.csv')]);
  await expect(attached(page)).toHaveCount(2);
  const huge = test.info().outputPath('panorama.jpg');
  // Decoders ignore what follows the end of a JPEG, so this is still a real picture, but with 21 ×
  // 1024 × 1024 zero bytes behind it.
  writeFileSync(huge, Buffer.concat([PHOTO, Buffer.alloc(21 * 1024 * 1024)]));
  await attach(page, 'Photo library', huge);
  // A list of patterns also fixes the number and the order of the files, which the removals by
  // position below rely on.
  await expect(attached(page)).toHaveText([/boats.csv/, /crew.csv/, /panorama.jpg21(\.\d)? MB/]);
  await look('attachments');
  // Until the device has copies of the files, the page asks before it closes.
  await page.waitForFunction(() => window.dispatchEvent(new Event('beforeunload', { cancelable: true })));
  // The wait above ends once dispatchEvent returns true, which means that no handler cancelled the
  // event. What the list shows after the reload has to come from stored copies.
  await page.reload();
  await expect(attached(page)).toHaveText([/boats.csv/, /crew.csv/, /panorama.jpg/]);

  // Position 1 is crew.csv. Once it is gone, panorama.jpg moves up from 2 to 1, so the same
  // position is used again below for another file.
  await attached(page).nth(1).getByRole('button').click();
  await sendButton(page).click();
  // The size is objected to on sending, not on attaching, and both remaining files stay in the
  // composer so that the user can remove the large one.
  await expect(page.getByText(/too large/).first()).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(attached(page)).toHaveText([/boats.csv/, /panorama.jpg/]);

  await attached(page).nth(1).getByRole('button').click();
  await send(page, 'Here');
  await expect(page.getByText('Thank you, boats.csv arrived safely.')).toBeVisible();
  await expect(attached(page)).toHaveCount(0);
});

test('after choosing a file, the user can type the message at once', async ({ page, open }) => {
  await open();
  await attach(page, 'Document', csv('boats.csv'));
  await expect(page.getByRole('button', { name: 'Document' })).toBeHidden();
  // The keys go to whatever has the focus, and the test doesn't click the field first. The text
  // arrives there only if the composer got the focus back after the file was chosen.
  await page.keyboard.type('Here it is');
  await expect(composerField(page)).toHaveValue('Here it is');
});

test('text and suggestions that the user enters during an upload belong to the next message', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/', { pace: 0 });
  await send(page, 'Explain the tides');
  const suggestion = page.getByRole('button', { name: 'Think about the two lighthouses' });
  await suggestion.waitFor();
  await attach(page, 'Document', csv('boats.csv'));
  // Holding the upload for 8 seconds leaves time for the steps below to happen while it is under
  // way. The delay must be in place before the message is sent.
  await prepare('POST', 'faults', { for: person.id, path: '/api/attachments/upload', delay: 8000 });
  await send(page, 'Here');
  await suggestion.click();
  await composerField(page).click();
  await page.keyboard.type('And then?');
  // The suggestion was pressed before these words were typed, yet the field holds the typed words
  // alone.
  await expect(composerField(page)).toHaveValue('And then?');
  await expect(conversation(page).getByText('Here', { exact: true })).toBeVisible();
  // The file leaves the composer as soon as its message is shown, although the upload is still
  // held.
  await expect(attached(page)).toHaveCount(0);
  await look('typed-on-during-an-upload');
  await expect(suggestion).toBeVisible();
  await expect(page.getByText('Thank you, boats.csv arrived safely.')).toBeVisible();
  // The arrival of the reply must not clear a draft that was begun in the meantime.
  await expect(composerField(page)).toHaveValue('And then?');
});

test('the format of a photo is recognised by its bytes, and at most five files can be attached', async ({
  page,
  open,
  look,
}) => {
  await open();
  // Chromium can't decode the second photo.
  await attach(page, 'Photo library', [
    { name: 'really-jpeg.heic', mimeType: 'image/heic', buffer: PHOTO },
    {
      name: 'really-heic.jpg',
      mimeType: 'image/jpeg',
      buffer: Buffer.from('\0\0\0\x18ftypheic\0\0\0\0mif1heic'),
    },
  ]);
  // The second file is a bare 24-byte header that names the heic format, with no picture behind
  // it, so there is nothing to convert. The s flag lets the pattern run across line breaks in the
  // notice.
  await expect(page.getByText(/Couldn’t add images.*really-heic.jpg/s)).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  // The first file claimed to be HEIC, but its bytes are a JPEG, so it is kept and its extension
  // corrected.
  await expect(attached(page)).toHaveText([/really-jpeg.jpg/]);

  await chooseTool(page, 'Attach files');
  await expect(page.getByText('4 slots left')).toBeVisible();
  await look('attachment sources');
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  // One slot of five is taken, so five more files, a.csv to e.csv, are one too many. Four of them
  // are added and the notice appears, rather than the whole batch being refused.
  await attach(
    page,
    'Document',
    [...'abcde'].map((name) => csv(`${name}.csv`)),
  );
  await expect(attached(page)).toHaveCount(5);
  await expect(page.getByText('You can attach up to 5 files.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await chooseTool(page, 'Attach files');
  await expect(page.getByText('Every slot is full')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Camera' })).toBeDisabled();
});

test('if the browser requires another press for its file chooser, the app asks for it', async ({
  page,
  open,
  look,
}) => {
  await open();
  // Browsers throw this error when a picker is opened without a recent user action. Replacing the
  // method on the prototype covers inputs that the app creates later, too.
  await page.evaluate(() => {
    HTMLInputElement.prototype.showPicker = () => {
      throw new DOMException('The press is over', 'NotAllowedError');
    };
  });
  await chooseTool(page, 'Attach files');
  await page.getByRole('button', { name: 'Document' }).click();
  // The wait starts before the press that opens the chooser, because an event that fires earlier
  // would be missed. It is awaited after the press.
  const chooser = page.waitForEvent('filechooser');
  await look('another press');
  await page.getByRole('button', { name: 'Choose', exact: true }).click();
  await (await chooser).setFiles(csv('boats.csv'));
  await expect(attached(page)).toHaveText([/boats.csv/]);
});

test('a HEIF photo with another extension is converted to JPEG', async ({ page, open }) => {
  await open();
  // Both the name and the type say PNG, so the bytes alone give the real format away.
  await attach(page, 'Photo library', { name: 'IMG_7.png', mimeType: 'image/png', buffer: HEIF });
  await expect(attached(page)).toHaveText([/^IMG_7\.jpg/]);
  const thumbnail = attached(page).locator('img');
  // An image that fails to decode has a natural width of 0, so 64 shows that the picture itself
  // survived the conversion.
  await expect(thumbnail).toHaveJSProperty('naturalWidth', 64);
  // The new name doesn't prove a new format, so the bytes behind the thumbnail are read as well. A
  // JPEG starts with FF D8 FF. They are spread into a plain array because the result has to be
  // serialised on its way out of the page.
  const firstBytes = await thumbnail.evaluate(async ({ src }: HTMLImageElement) => [
    ...new Uint8Array(await (await fetch(src)).arrayBuffer(), 0, 3),
  ]);
  expect(firstBytes).toEqual([0xff, 0xd8, 0xff]);
});

test('an image is pasted with the keyboard and from the list of sources', async ({ page, context, open }) => {
  // Without these grants, the page's own clipboard calls could be refused or wait for a prompt
  // that nobody answers.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await open('/', { pace: 0 });
  await composerField(page).click();
  // The width of 40 pixels is checked on the thumbnail below, which tells this picture from the
  // others in these tests.
  await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(40, 30);
    canvas.getContext('2d')?.fillRect(5, 5, 20, 20);
    await navigator.clipboard.write([new ClipboardItem({ 'image/png': await canvas.convertToBlob() })]);
  });

  await page.keyboard.press('ControlOrMeta+V');
  await expect(attached(page)).toHaveText(/^image\.png-\w+\.png/);
  await expect(attached(page).locator('img')).toHaveJSProperty('naturalWidth', 40);

  // The browser may first ask the user for permission.
  await page.evaluate(() => {
    // The original method is bound to its clipboard, since it would throw if it were called
    // without it. The replacement waits 1.5 seconds before it reads.
    const read = navigator.clipboard.read.bind(navigator.clipboard);
    navigator.clipboard.read = () => new Promise((done) => setTimeout(done, 1500)).then(() => read());
  });
  await chooseTool(page, 'Attach files');
  await page.getByRole('button', { name: 'Paste image' }).click();
  // The message is sent while the slowed read can still be running, so it has to wait for the
  // second picture. The reply names both.
  await send(page, 'Here');
  await expect(page.getByText(/Thank you, image.* and pasted-image-.* arrived safely/)).toBeVisible();

  // Bytes cross into the page as a plain array of numbers and are turned back into a file there.
  await composerField(page).evaluate(
    (field, bytes) => {
      const clipboardData = new DataTransfer();
      clipboardData.items.add(new File([new Uint8Array(bytes)], 'IMG_8.heic', { type: 'image/heic' }));
      field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
    },
    [...HEIF],
  );
  await expect(attached(page)).toHaveText([/^IMG_8\.jpg-\w+\.jpg/]);
  await expect(attached(page).locator('img')).toHaveJSProperty('naturalWidth', 64);
});

test('a photo and a table that were copied together are both pasted', async ({ page, open }) => {
  await open();
  const paste = (names: string[]) =>
    composerField(page).evaluate((field, names) => {
      const clipboardData = new DataTransfer();
      // On a Mac, the clipboard also has the names as text.
      clipboardData.setData('text/plain', names.join());
      // The contents are the same for both kinds of file, so just the name and the type tell the
      // picture from the table.
      for (const name of names)
        clipboardData.items.add(
          new File(['boat,seats'], name, {
            type: name.endsWith('csv') ? 'application/vnd.ms-excel' : 'image/png',
          }),
        );
      const event = new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true });
      field.dispatchEvent(event);
    }, names);
  await paste(['dusk.png', 'boats.csv']);
  await expect(attached(page)).toHaveText([/^dusk\.png/, /^boats\.csv/]);
  // A later paste adds to the list instead of replacing it: 2 + 1 = 3.
  await paste(['crew.csv']);
  await expect(attached(page)).toHaveCount(3);
});

test('dropped files are attached to the message, and the browser never opens them', async ({
  page,
  context,
  open,
}) => {
  await open();
  const table = test.info().outputPath('boats.csv');
  // The simulated drag names files by their paths, so the table must exist on disk. Just the bytes
  // of csv are used here, which is why its name can be empty.
  writeFileSync(table, csv('').buffer);
  const devtools = await context.newCDPSession(page);
  /** Simulates a real drag. After a script's own events, the browser wouldn't open the files. */
  async function drop() {
    const data = { items: [], files: [PHOTO_FILE, table], dragOperationsMask: 1 };
    // The order matters: a drop counts only after the drag has entered the page and moved over it.
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const)
      await devtools.send('Input.dispatchDragEvent', { type, x: 200, y: 300, data });
  }

  await drop();
  await expect(attached(page)).toHaveText([/^harbour-at-dusk\.jpg/, /^boats\.csv/]);
  await goByDrawer(page, 'Library');
  await expect(page).toHaveURL('/library');
  // This screen isn't the composer, so the drop must have no effect. Back in the chat there are
  // still 2 files, not 4, and no further tab has opened.
  await drop();
  await page.goBack();
  await expect(attached(page)).toHaveCount(2);
  expect(context.pages()).toEqual([page]);
});

test('a file that was just pasted is sent with its message, even if that is sent at once', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0 });
  await composerField(page).fill('Here');
  // Everything happens inside one call, so no round trip to the test gives the app extra time
  // between the paste and the press on Send.
  await composerField(page).evaluate(
    async (field, bytes) => {
      const clipboardData = new DataTransfer();
      clipboardData.items.add(new File([new Uint8Array(bytes)], 'dusk.jpg', { type: 'image/jpeg' }));
      field.dispatchEvent(new ClipboardEvent('paste', { clipboardData }));
      // This inserts 10 × 2000 = 20,000 characters, which the app turns into a file called “Pasted
      // text” instead of leaving them in the field. That is why the message is still just “Here”.
      document.execCommand('insertText', false, 'Dear all, '.repeat(2000));
      // A timer without a delay lets the page finish its pending work on the insertion before Send
      // is pressed.
      await new Promise((done) => setTimeout(done));
      document.querySelector<HTMLElement>('[aria-label="Send message"]')?.click();
      document.execCommand('insertText', false, 'And the next');
    },
    [...PHOTO],
  );
  // The two lookaheads accept the files in either order.
  await expect(page.getByText(/Thank you, (?=.*dusk)(?=.*Pasted text).* arrived safely/)).toBeVisible();
  await expect(page.getByText('Here', { exact: true })).toBeVisible();
  await expect(attached(page)).toHaveCount(0);
  await expect(composerField(page)).toHaveValue('And the next');
});

test('a file from the library appears at once, and its message waits until it has loaded', async ({
  page,
  open,
}) => {
  await open('/', { library: true, pace: 0 });
  // The function starts as a placeholder so that the compiler sees it assigned. The promise runs
  // its callback immediately, so the real one is in place before the next line.
  let releaseFile = () => {};
  const isReleased = new Promise<void>((resolve) => {
    releaseFile = resolve;
  });
  await goByDrawer(page, 'Library');
  await page
    .getByRole('button', { name: /boats\.csv/ })
    .first()
    .click();
  // The request is held until releaseFile is called, which makes “still loading” a state that
  // lasts as long as the test needs it. The route must be set before the file is added.
  await page.route('**/api/gallery/assets/*/content', async (route) => {
    await isReleased;
    await route.continue();
  });
  await page.getByRole('button', { name: 'Add to chat' }).click();
  await expect(attached(page)).toHaveText([/boats.csv/]);
  await send(page, 'Here');
  // While the message waits for the file, the user can type the next one.
  await expect(composerField(page)).toBeEditable();
  // Unlike during an upload, the file stays listed here, as its message hasn't left yet.
  await expect(attached(page)).toHaveText([/boats.csv/]);
  releaseFile();
  await expect(page.getByText('Thank you, boats.csv arrived safely.')).toBeVisible();
  await expect(attached(page)).toHaveCount(0);
});
