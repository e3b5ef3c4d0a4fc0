/*
 * Checks which picture URLs are rewritten to the rendering path, and with which query.
 */
import { storageThumbUrl } from './storageThumbUrl';

const STORED = 'https://a.test/storage/v1/object/public/';
const RENDERED = 'https://a.test/storage/v1/render/image/public/';

// 559.5 is rounded to 560, and a height of 0 is left out like a missing one. Quality falls back to
// 65.
test.each([
  [{ width: 559.5, height: 0 }, 'width=560&resize=cover&quality=65'],
  [{ width: 560, height: 350, quality: 80 }, 'width=560&height=350&resize=cover&quality=80'],
])('the URL of a stored picture contains the size %j', (thumb, query) => {
  expect(storageThumbUrl(`${STORED}covers/a.png`, thumb)).toBe(`${RENDERED}covers/a.png?${query}`);
});

test.each([
  null,
  '',
  STORED,
  `${STORED}a.png?v=2`,
  `${RENDERED}a.png`,
  'https://a.test/some/other/long/path/a.png',
])('%j stays unchanged', (url) => {
  expect(storageThumbUrl(url, { width: 560 })).toBe(url);
});
