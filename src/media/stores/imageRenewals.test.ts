/*
 * Follows an image through its phases when its link fails, from the first report to a retry, with
 * prepared answers to link requests. The state is read from the `images` store by the image's
 * original address, which stays the key after a renewal.
 */
import { answerWithLinks, PRIVATE } from '@/testing/testLinks';
import { createImageRenewals } from './imageRenewals';

const settled = () => new Promise(setImmediate);

afterEach(() => jest.restoreAllMocks());

test('an expired image is renewed once, however many views report it', async () => {
  const request = answerWithLinks('new');
  const { images, reportFailure, retry } = createImageRenewals();
  const state = () => images.snapshot()[PRIVATE];
  reportFailure(PRIVATE, 'c1');
  // The phase is already `renewing`, so the second report is ignored.
  reportFailure(PRIVATE, 'c1');
  await settled();
  expect(request).toHaveBeenCalledTimes(1);
  expect(state()).toMatchObject({
    phase: 'renewed',
    source: { uri: PRIVATE.replace('old', 'new'), cacheKey: 'storage:branch-assets/swell' },
  });

  // The new link fails as well. Only the user or a new connection can retry now.
  reportFailure(PRIVATE, 'c1');
  expect(state()?.phase).toBe('failed');
  retry(PRIVATE, 'c1');
  // `retry` begins the renewal in the same call, so `original` is never seen here.
  expect(state()).toMatchObject({ phase: 'renewing', reloads: 1 });
  await settled();
  expect(request).toHaveBeenCalledTimes(2);
});

test.each([
  ['a public image', 'https://pictures.test/a.png', 'c1'],
  ['an image outside a chat', PRIVATE, null],
])('%s fails at once, and is loaded again when the user retries', (_, url, chatId) => {
  const request = answerWithLinks('new');
  const { images, reportFailure, retry, retryFailed } = createImageRenewals();
  reportFailure(url, chatId);
  expect(images.snapshot()[url]?.phase).toBe('failed');
  retry(url, chatId);
  expect(images.snapshot()[url]).toEqual({ phase: 'original', reloads: 1 });
  // The image is in the phase `original`, so this does nothing. Only the call after the next
  // failure counts, which makes `reloads` 2 and not 3.
  retryFailed(chatId);
  reportFailure(url, chatId);
  retryFailed(chatId);
  expect(images.snapshot()[url]).toEqual({ phase: 'original', reloads: 2 });
  expect(request).not.toHaveBeenCalled();
});
