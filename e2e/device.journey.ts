/*
 * Bundles the device functions with esbuild, serves them to a blank page through intercepted
 * requests, and calls them there as the global `deviceFunctions`. Each test passes plain data into
 * `page.evaluate` and gets plain data or an address back, since files and DOM objects stay in the
 * browser. Pictures are judged by `sizeOf`, which decodes them in the same page. The sandbox tests
 * put HTML into nested frames with `sandbox.show` and read what reached the app from
 * `sandbox.heard`.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { buildSync } from 'esbuild';
import { expect, test } from './test';

// Tests device functions that only work in a real browser, in an otherwise empty page.

const [bundle] = buildSync({
  entryPoints: [`${__dirname}/support/deviceFunctions.tsx`],
  bundle: true,
  write: false,
  jsx: 'automatic',
  resolveExtensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.js'],
  alias: { 'react-native': 'react-native-web' },
  // The tested functions don't use this package, which would add all of Expo to the script.
  external: ['expo-clipboard'],
  banner: { js: 'const require = () => ({});' },
  define: { global: 'globalThis' },
  logLevel: 'error',
}).outputFiles;

// Both routes have to exist before `goto`, as no server provides these addresses. A page with a
// real address, unlike `about:blank`, also has an origin with its own storage.
test.beforeEach(async ({ page }) => {
  const body =
    '<!doctype html><html lang="en"><meta charset="utf-8"><title>Device functions</title><script src="deviceFunctions.js"></script>';
  await page.route('/deviceFunctions.js', (route) =>
    route.fulfill({ contentType: 'text/javascript', body: bundle?.text }),
  );
  await page.route('/deviceFunctions', (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.goto('/deviceFunctions');
});

/**
 * Leaves a mark in `localStorage`. The test page can see it only if the script ran with the same
 * origin.
 */
const script = '<script>localStorage.reached = "yes"</script>';

for (const [contentType, body] of [
  ['image/svg+xml', `<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9">${script}</svg>`],
  ['text/html', script],
]) {
  test(`a script in downloaded ${contentType} can’t reach the session`, async ({ page, context }) => {
    await page.route('/hostile', (route) => route.fulfill({ contentType, body }));
    const source = { uri: '/hostile', headers: {} };
    // Collects an address from both ways of fetching, as each has to keep the script out.
    const addresses = await page.evaluate(
      async (source) => [
        await deviceFunctions.fetchSharedMedia(source).address,
        (await deviceFunctions.downloadFile(source, 'file')).uri,
      ],
      source,
    );
    // The new tab belongs to the same context and therefore shares its storage with `page`. A
    // script that runs there under the app's origin would leave its mark where the next check
    // looks.
    for (const address of addresses) {
      // If the address starts a download, the tab reports a failed navigation.
      await (await context.newPage())
        .goto(address)
        .catch((error) => expect(String(error)).toMatch(/Download|ABORTED/));
    }
    expect(await page.evaluate(() => localStorage.reached)).toBeUndefined();
    // The protection must not spoil the picture: the SVG still has to load as an image of 9 by 9.
    if (contentType === 'image/svg+xml') expect(await sizeOf(page, addresses[0])).toEqual([9, 9]);
  });
}

test('a file to keep is saved, but shared on an iPhone, and a file for others is always shared', async ({
  page,
}) => {
  // Runs one share and tells which came first, a download or a call of the replaced `share`. The
  // listener for the download is set up before the function is called, so a fast one isn't missed.
  const outcomeOf = async (userAgent: 'Android' | 'iPhone', isForOthers: boolean) => {
    const saving = page.waitForEvent('download').then(() => 'saved');
    const offering = page.evaluate(
      ([userAgent, isForOthers]) =>
        new Promise<string>((resolve) => {
          // Linux browsers lack this function.
          const share = async () => resolve('offered');
          // `canShare` accepts everything, so the outcome depends on the user agent and on
          // `isForOthers` alone.
          Object.assign(navigator, { canShare: () => true, share });
          // All three calls run in the same page. Without `configurable`, the change from Android
          // to iPhone would throw.
          Object.defineProperty(navigator, 'userAgent', { value: userAgent, configurable: true });
          deviceFunctions.shareFile(
            { uri: 'data:,tide', name: 'a.txt', mimeType: 'text/plain' },
            { isForOthers },
          );
        }),
      [userAgent, isForOthers] as const,
    );
    return Promise.race([saving, offering]);
  };
  expect(await outcomeOf('Android', false)).toBe('saved');
  expect(await outcomeOf('Android', true)).toBe('offered');
  expect(await outcomeOf('iPhone', false)).toBe('offered');
});

test('a kept file is still there after a reload, until it is deleted', async ({ page }) => {
  const kept = await page.evaluate(async () => {
    const file = await deviceFunctions.writeCacheFile(
      { name: 'a.webm', mimeType: 'audio/webm' },
      { base64: btoa('tide') },
    );
    return deviceFunctions.keepFile(file.uri, 'chunks/1/00000.webm');
  });
  // A reload drops everything the page held in memory, including blob addresses, so the file has
  // to come from lasting storage.
  await page.reload();
  const found = await page.evaluate(async (uri) => {
    // The order matters: the size of "tide" is 4 and its first two bytes are "ti", both read
    // before the file is deleted. The size after that is null.
    const before = [
      await deviceFunctions.getFileSize(uri),
      new TextDecoder().decode(await deviceFunctions.readFileBytes(uri, 2)),
    ];
    await deviceFunctions.deleteFile(uri);
    return [...before, await deviceFunctions.getFileSize(uri)];
  }, kept);
  expect(found).toEqual([4, 'ti', null]);
});

test('all chosen photos are returned, and a photo can be cropped and scaled', async ({ page }) => {
  // A screenshot serves as a real PNG of known size, 40 by 20.
  const buffer = await page.screenshot({ clip: { x: 0, y: 0, width: 40, height: 20 } });
  const files = ['a.png', 'b.png', 'c.png'].map((name) => ({ name, mimeType: 'image/png', buffer }));
  // Answers every file dialog of this test. A dialog for a single file gets only the first,
  // because Playwright refuses several files there.
  page.on('filechooser', (chooser) => chooser.setFiles(chooser.isMultiple() ? files : files.slice(0, 1)));

  // The picker returns all files. If there are too many, its caller tells the user.
  const all = await page.evaluate(() => deviceFunctions.pickPhotos({ limit: 2 }));
  // Matching an array also compares its length, so this fails if the limit of 2 cuts off the third
  // photo.
  expect(all).toMatchObject([
    { name: 'a.png', mimeType: 'image/png', size: buffer.length },
    { name: 'b.png' },
    { name: 'c.png' },
  ]);
  const [square] = (await page.evaluate(() => deviceFunctions.takePhoto({ crop: 'square' }))) as {
    uri: string;
  }[];
  // The square takes the shorter side: 40 by 20 becomes 20 by 20. Scaled to a width of 10, it
  // keeps its shape and becomes 10 by 10.
  expect(await sizeOf(page, square?.uri)).toEqual([20, 20]);
  const scaled = await page.evaluate(
    (uri = '') => deviceFunctions.toJpegBase64(uri, { quality: 0.5, width: 10 }),
    square?.uri,
  );
  expect(await sizeOf(page, `data:image/jpeg;base64,${scaled}`)).toEqual([10, 10]);
});

test('a large photo is cropped to a square, scaled down and converted to JPEG', async ({ page }) => {
  const buffer = readFileSync('local-service/assistant/files/harbour-at-dusk.jpg');
  // Only Safari can decode HEIC. Chromium decodes these JPEG bytes, whatever their type says.
  for (const type of ['jpeg', 'heic']) {
    const photo = { name: `dusk.${type}`, mimeType: `image/${type}`, buffer };
    // `once` gives each round its own photo. With `on`, the handler of the first round would
    // answer the second dialog too.
    page.once('filechooser', (chooser) => chooser.setFiles(photo));
    const [square] = (await page.evaluate(() => deviceFunctions.takePhoto({ crop: 'square' }))) as {
      uri: string;
      mimeType: string;
    }[];
    expect(square?.mimeType).toBe('image/jpeg');
    // Both rounds end at 640 by 640, and the type is JPEG even for the photo that was labelled
    // HEIC.
    expect(await sizeOf(page, square?.uri)).toEqual([640, 640]);
  }
});

test('a pasted picture can be read only until it has been used', async ({ page }) => {
  const { uri, size } = await page.evaluate(
    () =>
      new Promise<{ uri: string; size: number | null }>((resolve) => {
        const field = document.createElement('textarea');
        // The size is read inside the callback, while the picture is still available. The address
        // is passed out to be tried again later.
        deviceFunctions.watchPastedImages(field as never, async ([{ uri } = { uri: '' }]) =>
          resolve({ uri, size: await deviceFunctions.getFileSize(uri) }),
        );
        const clipboardData = new DataTransfer();
        clipboardData.items.add(new File(['tide'], 'a.png', { type: 'image/png' }));
        field.dispatchEvent(new ClipboardEvent('paste', { clipboardData }));
      }),
  );
  expect(size).toBe(4);
  // The picture is released some time after the callback, hence the polling. The same address that
  // gave 4 must then give null.
  await expect.poll(() => page.evaluate((uri) => deviceFunctions.getFileSize(uri), uri)).toBeNull();
});

test('a sandboxed page exchanges data and links with the app, and can’t go to another website', async ({
  page,
}) => {
  const requested: string[] = [];
  // Records and aborts each request for this address, so an escape is noticed without reaching the
  // network.
  await page.route('https://evil.example/', (route) => {
    requested.push(route.request().url());
    return route.abort();
  });
  // The HTML holds one example of each way out: a link within the page, a mail link, a web link,
  // an SVG link and a script that changes the location. `echo` sends whatever it is given back to
  // the app as JSON.
  await page.evaluate(
    (html) => deviceFunctions.sandbox.show(html),
    `<a href="#end">Down</a> <a href="mailto:a@b.example">Mail</a> <a href="https://tides.example/">Out</a>
    <svg height="20"><a xlink:href="https://chart.example/"><text y="15">Chart</text></a></svg>
    <button onclick="location = 'https://evil.example/'">Leave</button><p id="end">End</p>
    <script>window.echo = (...values) => ReactNativeWebView.postMessage(JSON.stringify(values))</script>`,
  );
  // The shown HTML sits two frames deep, in a frame within the app's own frame.
  const frame = page.frameLocator('iframe').frameLocator('iframe');
  for (const name of ['Down', 'Mail', 'Out', 'Chart', 'Leave']) await frame.getByText(name).click();
  // After the attempt to leave, the page's content is gone, and still nothing was requested.
  await expect(frame.getByText('Leave')).toBeHidden();
  expect(requested).toEqual([]);
  // The list is exact. Text containing `</script>` and Devanagari arrives undamaged, and the two
  // web links are reported in the order of the clicks, while Down and Mail add nothing.
  expect(await page.evaluate(() => deviceFunctions.sandbox.heard)).toEqual([
    JSON.stringify([{ text: '</script> "नमस्ते"' }, 2]),
    'link https://tides.example/',
    'link https://chart.example/',
  ]);
});

test('a sandboxed page’s menu scrolls at each press, and adds nothing to the browser’s history', async ({
  page,
}) => {
  // The paragraph of 3000 pixels keeps the two links from being visible together, so each press
  // has to move the other one into view.
  await page.evaluate(
    (html) => deviceFunctions.sandbox.show(html),
    `<p><a href="#end">Down</a></p><p style="height: 3000px"></p><p id="end"><a href="#">Up</a></p>`,
  );
  const frame = page.frameLocator('iframe').frameLocator('iframe');
  // Counted after the page is shown, so only entries added by the presses would make a difference.
  const entries = await page.evaluate(() => history.length);
  for (const name of ['Down', 'Up', 'Down', 'Up']) {
    await frame.getByText(name).click();
    // A press that scrolled has moved its own link out of view.
    await expect(frame.getByText(name)).not.toBeInViewport();
  }
  // Scrolled by hand, and pressed once more.
  await frame.getByText('Down').click();
  // The target is still the one last pressed. A press that only reacted to a changed target would
  // do nothing here.
  await frame.getByText('Down').evaluate(() => scrollTo(0, 0));
  await frame.getByText('Down').click();
  await expect(frame.getByText('Up')).toBeInViewport();
  expect(await page.evaluate(() => history.length)).toBe(entries);
});

test('a form in a sandboxed page can open a site when the user sends it, but not by itself', async ({
  page,
}) => {
  await page.evaluate(
    (html) => deviceFunctions.sandbox.show(html),
    `<form><button>Send</button></form><script>
    const form = document.querySelector('form');
    form.onsubmit = (event) => {
      event.preventDefault();
      open('https://chat.example/' + event.submitter?.textContent);
    };
    form.requestSubmit();
    </script>`,
  );
  await page.frameLocator('iframe').frameLocator('iframe').getByText('Send').click();
  const heard = () => page.evaluate(() => deviceFunctions.sandbox.heard);
  // Only the click is heard, recognisable by the button's text at the end of the address.
  await expect.poll(heard).toEqual(['link https://chat.example/Send']);
});

test('a sandboxed page can fill the screen', async ({ page }) => {
  await page.evaluate(
    (html) => deviceFunctions.sandbox.show(html),
    '<button onclick="document.documentElement.requestFullscreen()">Full screen</button>',
  );
  await page.frameLocator('iframe').frameLocator('iframe').getByText('Full screen').click();
  // To the outer document, the element that fills the screen is the frame containing the button,
  // not the button's page.
  await expect.poll(() => page.evaluate(() => document.fullscreenElement?.tagName)).toBe('IFRAME');
});

test('a page on a phone sends the app the files that its buttons save', async ({ page }) => {
  await page.evaluate(
    (html) => {
      document.body.append(document.createElement('iframe'));
      const frame = document.querySelector('iframe') as HTMLIFrameElement;
      frame.title = 'Page';
      // `PHONE_FILE_SCRIPT` comes first so that it is in place before the page's own script runs.
      // A `srcdoc` frame shares its parent's origin, which lets it reach `parent.deviceFunctions`.
      frame.srcdoc = deviceFunctions.PHONE_FILE_SCRIPT + html;
    },
    `<button onclick="save()">Save</button><script>
    window.ReactNativeWebView = { postMessage: (text) => parent.deviceFunctions.sandbox.heard.push(text) };
    const download = (href, download) => Object.assign(document.createElement('a'), { href, download }).click();
    function save() {
      download(URL.createObjectURL(new Blob(['boat'])), 'boats.csv');
      download('data:text/csv,4%25', '');
    }
    save();
  </script>`,
  );
  await page.frameLocator('iframe').getByRole('button').click();
  const read = () => page.evaluate(() => deviceFunctions.sandbox.heard.map(deviceFunctions.readSavedFile));
  // `save` runs twice, once on loading and once at the click, with two files each time. Two
  // messages instead of four mean that only the click's files were sent.
  await expect.poll(read).toHaveLength(2);
  // The file from the data address comes first, although it is saved second. Its `%25` is decoded
  // to `%`, its missing name becomes "download", and the blob's "boat" arrives as base64.
  expect(await read()).toEqual([
    { name: 'download', content: { text: '4%' } },
    { name: 'boats.csv', content: { base64: 'Ym9hdA==' } },
  ]);
});

test('an email address opens in another tab, as a webmail would replace the app', async ({ page }) => {
  const opened = await page.evaluate(async () => {
    const places: unknown[] = [];
    // Records the arguments instead of opening a tab, and returns an object because null would
    // mean that the tab was blocked.
    window.open = (...place) => {
      places.push(place);
      return Object.create(null);
    };
    await deviceFunctions.openWithSystem('mailto:a@b.example');
    return places;
  });
  expect(opened).toEqual([['mailto:a@b.example', '_blank']]);
});

test('Nepali dates are formatted correctly, although Chromium has no data for them', async ({ page }) => {
  // Months count from 0, so 11 is December. The number is grouped as 12,34,567: three digits at
  // the end, then pairs. The tag asks for Latin digits.
  const texts = await page.evaluate(
    (tag) => [
      deviceFunctions.formatLocaleDate(tag, new Date(2026, 11, 6, 15, 4), {
        dateStyle: 'medium',
        timeStyle: 'short',
      }),
      deviceFunctions.formatLocaleRelativeValue(tag, -3, 'day'),
      deviceFunctions.formatLocaleNumber(tag, 1_234_567),
    ],
    'ne-NP-u-nu-latn',
  );
  expect(texts).toEqual(['2026 डिसेम्बर 6, 15:04', '3 दिन पहिले', '12,34,567']);
});

/**
 * Loads an address as an image and returns its real width and height. `decode` rejects if the
 * browser can't read the picture, which fails the test.
 */
const sizeOf = (page: Page, address?: string) =>
  page.evaluate(async (src) => {
    const image = Object.assign(new Image(), { src });
    await image.decode();
    return [image.naturalWidth, image.naturalHeight];
  }, address);
