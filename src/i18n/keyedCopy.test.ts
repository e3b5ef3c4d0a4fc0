/*
 * Checks placeholder filling and number formats through real tables. The rows call the functions
 * while the file loads; the test itself only compares results.
 */
import { getChatSecondaryCopy } from './chatSecondary.copy';
import { getIosChatSurfacesCopy } from './chatSurfaces.copy';
import { fillPlaceholders } from './copy';
import { getUploadMediaCopy } from './uploadMedia.copy';

const { text, formatFileSize } = getChatSecondaryCopy('en');
const { svgTooLargeMessage } = getUploadMediaCopy('en').upload;

// An absent value leaves its placeholder visible, while null writes nothing. Filling is a single
// pass, so a "{{count}}" that came in as a value is not filled again. File sizes step by 1024:
// 1,536 bytes are 1.5 KB, and 5 × 1024 MB stay in megabytes as "5,120 MB".
test.each([
  ['a text asked for without values', text('media.more'), '+{{count}} more'],
  ['a value of 0', text('media.more', { count: 0 }), '+0 more'],
  ['a value that is missing', text('media.via', { count: 3 }), 'via {{domain}}'],
  [
    'a value that looks like a placeholder',
    text('media.via', { domain: '{{count}}', count: 3 }),
    'via {{count}}',
  ],
  [
    'single braces',
    fillPlaceholders(svgTooLargeMessage, { maximum: 2, file: '' }),
    'SVGs must be under 2 MB.',
  ],
  [
    'a missing and an empty value in single braces',
    fillPlaceholders(svgTooLargeMessage, { maximum: null }),
    'SVGs must be under  MB{file}.',
  ],
  ['bytes', formatFileSize(1023), '1,023 B'],
  ['kilobytes', formatFileSize(1024), '1 KB'],
  ['a part of a kilobyte', formatFileSize(1536), '1.5 KB'],
  ['megabytes, the largest unit', formatFileSize(5 * 1024 ** 3), '5,120 MB'],
  ['a number in Bengali digits', getIosChatSurfacesCopy('bn-BD').formatNumber(1234), '১,২৩৪'],
  ['a number in Nepali, with Latin digits', getIosChatSurfacesCopy('ne').formatNumber(1234), '1,234'],
])('writes %s', (_case, written, expected) => {
  expect(written).toBe(expected);
});
