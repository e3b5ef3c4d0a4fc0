/*
 * Checks the pure functions for media shapes and audio times with tables of ordinary and broken
 * input.
 */
import {
  audioExtension,
  clampSeekMillis,
  formatAudioClock,
  isInProgress,
  resolveTrackDurationMs,
} from './audioTime';
import { aspectLabelToRatio, clampMediaAspect, normalizeAspectLabel } from './mediaFrame';

// The limits are heights of 0.5625 and 1.5 times the width. 1920 / 1080 is 1.78, so it is cut to
// 1.5, which gives 2/3. An unusable size becomes a square.
test('a frame is never flatter than a video nor taller than a poster', () => {
  expect(clampMediaAspect(1920, 1080)).toBeCloseTo(16 / 9);
  expect(clampMediaAspect(1080, 1920)).toBeCloseTo(2 / 3);
  expect(clampMediaAspect(4000, 100)).toBeCloseTo(16 / 9);
  for (const [width, height] of [
    [0, 5],
    [-1, 5],
    [Number.NaN, 5],
  ] as const) {
    expect(clampMediaAspect(width, height)).toBe(1);
  }
});

// The ratio is limited but the label isn't: 21:9 keeps its name and gets the shape of 16:9. A part
// with three digits, as in 100:1, doesn't match and counts as square.
test.each([
  [' 4:3 ', 4 / 3, '4:3'],
  ['21:9', 16 / 9, '21:9'],
  ['2.39:1', 16 / 9, '2.39:1'],
  ['16/9', 1, '1:1'],
  ['100:1', 1, '1:1'],
  ['16:9:1', 1, '1:1'],
  [undefined, 1, '1:1'],
])('the aspect ratio “%s” is %d, with the label %s', (label, ratio, name) => {
  expect(aspectLabelToRatio(label)).toBeCloseTo(ratio);
  expect(normalizeAspectLabel(label)).toBe(name);
});

test('a position stays within its track', () => {
  const cases = [
    [12.6, 1000, 13],
    [-5, 1000, 0],
    [2000, 1000, 1000],
    [5, 0, 0],
    [Number.NaN, 1000, 0],
  ] as const;
  for (const [position, duration, seeked] of cases) expect(clampSeekMillis(position, duration)).toBe(seeked);
  // The known duration wins, and 0 counts as unknown.
  expect([
    resolveTrackDurationMs(90, 60),
    resolveTrackDurationMs(90),
    resolveTrackDurationMs(null, 0),
  ]).toEqual([60, 90, 0]);
});

test('times of more than an hour are shown in minutes', () => {
  expect([-1, 999, 65_400, 3_599_999, 3_601_000].map(formatAudioClock)).toEqual([
    '0:00',
    '0:00',
    '1:05',
    '59:59',
    '60:01',
  ]);
});

// The path's ending comes before the query's, so ".mp4" is ignored. "toolong" has more than five
// characters, which leaves the default, mp3.
test('a sound is saved with the file extension of its address', () => {
  const links = [
    'https://a.test/a.WAV?x=.mp4',
    '/api/gallery/assets/1/content',
    'a.m4a',
    'a.toolong',
    '/api/attachments/file?b=media&p=maya%2Fspeech.m4a',
  ];
  expect(links.map(audioExtension)).toEqual(['wav', 'mp3', 'm4a', 'mp3', 'm4a']);
});

// The end itself doesn't count, as 16,000 isn't below 16,000.
test.each([
  ['untouched', false, 0, false],
  ['playing from its start', true, 0, true],
  ['paused in the middle', false, 3000, true],
  ['at its end', false, 16_000, false],
])('whether a track is in progress: %s', (_, isPlaying, positionMs, isExpected) => {
  expect(isInProgress({ isPlaying, positionMs, durationMs: 16_000 })).toBe(isExpected);
});
