import { expect, type Page } from '@playwright/test';

/** Before the page opens: keeps every track of a microphone or a camera that it gets. */
export const watchTracks = (page: Page) =>
  page.addInitScript(() => {
    const tracks: MediaStreamTrack[] = [];
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
    navigator.mediaDevices.getUserMedia = async (constraints) => {
      const stream = await open(constraints);
      tracks.push(...stream.getTracks());
      return stream;
    };
    Object.assign(window, {
      countTracks: () => tracks.length,
      countLiveTracks: () => tracks.filter(({ readyState }) => readyState === 'live').length,
    });
  });

/** The page has had tracks, and has stopped them all. A journey that was skipped has opened none. */
export async function expectNoLiveTrack(page: Page) {
  if (page.url() === 'about:blank') return;
  await expect.poll(() => page.evaluate('countTracks()')).toBeGreaterThan(0);
  await expect.poll(() => page.evaluate('countLiveTracks()')).toBe(0);
}

/** As a user does who says no to the browser's question, or with another error. The returned function ends it. */
export async function refuseMicrophone(page: Page, error = 'NotAllowedError') {
  await page.evaluate((name) => {
    const devices = navigator.mediaDevices;
    const open = devices.getUserMedia;
    devices.getUserMedia = () => Promise.reject(new DOMException('Permission denied', name));
    Object.assign(window, { allowMicrophone: () => Object.assign(devices, { getUserMedia: open }) });
  }, error);
  return () => page.evaluate('void allowMicrophone()');
}
