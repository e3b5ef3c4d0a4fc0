import { expect, type Page } from '@playwright/test';

/**
 * Records every track that the page gets from a microphone or a camera. As in Safari, a hidden page gets none until it
 * is visible. Call this before the page opens.
 */
export const watchTracks = (page: Page) =>
  page.addInitScript(() => {
    const tracks: MediaStreamTrack[] = [];
    const getUserMedia = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
    navigator.mediaDevices.getUserMedia = async (constraints) => {
      while (document.visibilityState === 'hidden')
        await new Promise((resolve) =>
          document.addEventListener('visibilitychange', resolve, { once: true }),
        );
      const stream = await getUserMedia(constraints);
      tracks.push(...stream.getTracks());
      return stream;
    };
    Object.assign(window, {
      countTracks: () => tracks.length,
      countLiveTracks: () => tracks.filter(({ readyState }) => readyState === 'live').length,
    });
  });

/** Expects that the page has had tracks and has stopped them all. Does nothing in a skipped journey. */
export async function expectNoLiveTrack(page: Page) {
  if (page.url() === 'about:blank') return;
  await expect.poll(() => page.evaluate('countTracks()')).toBeGreaterThan(0);
  await expect.poll(() => page.evaluate('countLiveTracks()')).toBe(0);
}

/** Makes the browser refuse the microphone, or fail with another error. Returns a function that allows it again. */
export async function refuseMicrophone(page: Page, error = 'NotAllowedError') {
  await page.evaluate((name) => {
    const devices = navigator.mediaDevices;
    const getUserMedia = devices.getUserMedia;
    devices.getUserMedia = () => Promise.reject(new DOMException('Permission denied', name));
    Object.assign(window, { allowMicrophone: () => Object.assign(devices, { getUserMedia }) });
  }, error);
  return () => page.evaluate('void allowMicrophone()');
}
