/*
 * Browser tests of the pictures, videos and sounds in a chat: that they load, play, pause, open in
 * the full window and can be saved. Apart from the last test, which starts with a prepared
 * history, `ask` opens the app and sends a word such as “expired” that selects the reply.
 * `hasArrived` then polls the elements themselves, since a visible element may still be empty.
 * What a test changes by a route or an init script has to be in place before the app loads the
 * media.
 */
import type { Page } from '@playwright/test';
import { expectTurnEnded, say } from './support/composer';
import { openNewestChat } from './support/conversation';
import { followLink } from './support/followLink';
import { expect, openAs, type Person, test } from './test';

async function ask(page: Page, person: Person, message: string) {
  await openAs(page, person);
  await say(page, message);
}

/** Waits until the picture or the video has loaded. */
const hasArrived = (page: Page, element: 'img' | 'video') =>
  expect
    .poll(() =>
      page
        .locator(element)
        .last()
        .evaluate((shown) =>
          shown instanceof HTMLVideoElement
            ? shown.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA
            : shown instanceof HTMLImageElement && shown.naturalWidth > 0,
        ),
    )
    .toBe(true);

for (const { scene, fault } of [
  { scene: 'expired', fault: 'whose links have expired' },
  { scene: 'private', fault: 'that need the session' },
]) {
  test(`a picture, a video and a sound ${fault} are shown and played`, async ({ page, person }) => {
    await ask(page, person, scene);
    await hasArrived(page, 'video');
    await hasArrived(page, 'img');

    const seekBar = page.getByRole('slider', { name: 'Seek' });
    await expect(seekBar).toBeEnabled();
    await page.getByRole('button', { name: 'Play video' }).click();
    await expect
      .poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.paused))
      .toBe(false);

    // Playing the sound pauses the video.
    await page.getByRole('button', { name: 'Play audio' }).click();
    await expect
      .poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.paused))
      .toBe(true);
    await seekBar.focus();
    await page.keyboard.press('End');
    // The back reference demands that the position equals the duration, as in “0:12 / 0:12”.
    await expect(seekBar).toHaveAttribute('aria-valuetext', /^0:(\d\d) \/ 0:\1$/);

    // Simulates a tap on an iPhone, where the browser's own slider doesn't react to taps.
    const tap = { pointerId: 1, button: 0, clientX: (await seekBar.boundingBox())?.x };
    // The tap lies on the left edge of the bar and sends no click, so the app has to work out the
    // position from the pointer events.
    for (const type of ['pointerdown', 'pointerup']) await seekBar.dispatchEvent(type, tap);
    // Playback may go on after the jump to the start, so up to four seconds are accepted.
    await expect(seekBar).toHaveAttribute('aria-valuetext', /^0:0[0-4] /);

    // The addresses must not contain the user's token.
    const addresses = await page.evaluate(() =>
      [...document.querySelectorAll('[src]')].map((element) => element.getAttribute('src')),
    );
    const token = await page.evaluate(
      () => JSON.stringify(localStorage).match(/eyJ[\w-]+\.[\w-]+\.[\w-]+/)?.[0],
    );
    // Without a token, the filter below would find nothing and the check would pass for no reason.
    expect(token).toBeTruthy();
    expect(addresses.filter((address) => token && address?.includes(token))).toEqual([]);
  });
}

test('on a phone that saves data, a video and a sound load when the user plays them, even with expired links', async ({
  page,
  person,
}) => {
  // With "Data Saver" on, and on phones with little memory, Chrome does this for all addresses of the network.
  await page.addInitScript(() => {
    // The original accessors are kept, because the replacement below hides them from the page.
    const { get, set } = Object.getOwnPropertyDescriptor(HTMLMediaElement.prototype, 'src') ?? {};
    Object.defineProperty(HTMLMediaElement.prototype, 'src', {
      get,
      set(address: string) {
        // Setting `preload` has to come first, because assigning the address starts the loading.
        // Addresses such as blob: are left alone.
        if (address.startsWith('http')) this.preload = 'none';
        set?.call(this, address);
      },
    });
  });
  await ask(page, person, 'expired');
  for (const medium of ['video', 'audio']) {
    await page.getByRole('button', { name: `Play ${medium}` }).click();
    await expect(page.getByRole('button', { name: `Pause ${medium}` })).toBeVisible();
  }
  // A position of at least one second shows that the playback is really moving on.
  await expect(page.getByRole('slider', { name: 'Seek' })).toHaveAttribute('aria-valuetext', /^0:0[1-9] /);
  await hasArrived(page, 'video');
});

test('a video pauses when the user leaves its screen, dictates or starts a call', async ({
  page,
  person,
}) => {
  await ask(page, person, 'expired');
  await hasArrived(page, 'video');
  await expectTurnEnded(page);
  const isPaused = () => page.locator('video').evaluate((video: HTMLVideoElement) => video.paused);
  await page.getByRole('button', { name: 'Play video' }).click();
  await expect.poll(isPaused).toBe(false);
  await followLink(page, '/meetings');
  // The video must still be in the document behind the meetings, or the evaluation would find no
  // element and time out.
  await expect.poll(isPaused).toBe(true);
  await page.goBack();

  for (const microphone of ['Record voice message', 'Live voice']) {
    await page.getByRole('button', { name: 'Play video' }).click();
    await expect.poll(isPaused).toBe(false);
    await page.getByRole('button', { name: microphone, exact: true }).click();
    await expect.poll(isPaused).toBe(true);
    // The call comes last and may go on, but the dictation has to end before the video plays
    // again.
    if (microphone === 'Live voice') continue;
    await page.getByRole('button', { name: /^Stop/ }).last().click();
  }
});

test('a picture opens in the full window, and can be saved there', async ({ page, person }) => {
  await ask(page, person, 'postcards');
  await page.getByRole('button', { name: 'Generated image — open fullscreen' }).first().click();
  const viewer = page.getByRole('dialog', { name: 'Generated image' });
  // The wait starts before the click, so that a fast download isn't missed.
  const [saved] = await Promise.all([
    page.waitForEvent('download'),
    viewer.getByRole('button', { name: 'Save image' }).click(),
  ]);
  expect(saved.suggestedFilename()).toMatch(/^img_\d+\./);

  // On a Mac's trackpad, swiping sideways would make the browser go back.
  const isPrevented = page.evaluate(
    () =>
      new Promise((tell) => {
        // This listener on the window runs after those of the elements inside, so it sees whether
        // one of them has prevented the default.
        addEventListener('wheel', (event) => tell(event.defaultPrevented), { once: true });
      }),
  );
  await viewer.locator('img').hover();
  await page.mouse.wheel(-50, 0);
  expect(await isPrevented).toBe(true);
  await page.keyboard.press('Escape');
  await expect(viewer).toBeHidden();
});

test('a picture that the app can’t download opens in a tab, unless the device is offline', async ({
  page,
  open,
  context,
}) => {
  // A browser shows this picture, but lets no other site read it.
  const headers = { 'access-control-allow-origin': 'https://terns.example' };
  // The route belongs to the context, because it must also answer the tab that is opened below.
  await context.route('https://terns.example/**', (route) =>
    route.fulfill({ headers, path: 'local-service/assistant/files/harbour-at-dusk.jpg' }),
  );
  await openNewestChat(
    page,
    await open('/', { history: { reply: '![Tern](https://terns.example/tern.jpg)' } }),
  );
  await page.getByRole('button', { name: 'Image from terns.example' }).click();
  const save = page.getByRole('dialog').getByRole('button', { name: 'Save image' });
  const opened = context.waitForEvent('page');
  await save.click();
  await expect(await opened).toHaveURL('https://terns.example/tern.jpg');
  // Closed so that the count at the end shows that no tab opens offline.
  await (await opened).close();

  await context.setOffline(true);
  await save.click();
  await expect(page.getByText('Couldn’t save the image.')).toBeVisible();
  expect(context.pages()).toHaveLength(1);
});
