/*
 * Checks two watchers of the microphone's level against scripted stretches of readings on a fake
 * clock. One flags missing input and judges again at a pause, the other reports a dead microphone
 * and its recovery. `play` feeds both, four readings per simulated second.
 */
import { createDeadMicAlert, createNoInputDetector } from './micHealth';

beforeAll(() => jest.useFakeTimers());
afterAll(() => jest.useRealTimers());

/** A level in decibels, and for how many seconds it is read. Null means no readings. */
type Stretch = [db: number | null, seconds: number];

/**
 * A stretch of 0.25 seconds is a single reading. With null the clock and `check` go on without
 * `track`, which imitates a stalled recorder.
 */
function play(stretches: Stretch[], track: (db: number) => void, check = () => {}) {
  for (const [db, seconds] of stretches) {
    for (let reading = 0; reading < seconds * 4; reading++) {
      jest.advanceTimersByTime(250);
      if (db !== null) track(db);
      check();
    }
  }
}

test.each<[string, Stretch[], whileRecording: boolean, atPause: boolean]>([
  ['a short silence', [[-71, 1.5]], false, false],
  ['nothing but silence', [[-71, 4]], false, true],
  ['silence for more than four seconds', [[-70, 4.25]], true, true],
  [
    'silence after a word',
    [
      [-69, 0.25],
      [-71, 5],
    ],
    true,
    false,
  ],
  [
    'a word after silence',
    [
      [-71, 5],
      [-69, 0.25],
    ],
    false,
    false,
  ],
])('no input: %s', (_, stretches, whileRecording, atPause) => {
  // At 4 seconds the 16 readings span only 3750 ms. The 17th, at 4.25 seconds, completes the 4000.
  // A reading of exactly -70 still counts as silence.
  const detector = createNoInputDetector({
    floorDb: -70,
    afterMs: 4000,
    pauseMinMs: 2000,
    isPaused: () => false,
    onChange() {},
  });
  detector.reset();
  play(stretches, detector.track);
  expect(detector.isFlagged()).toBe(whileRecording);
  // Runs after the first expectation because it can change the flag either way: four silent
  // seconds raise it, an earlier word lowers it.
  detector.judgeOnPause();
  expect(detector.isFlagged()).toBe(atPause);
});

test.each<[string, Stretch[], string[]]>([
  ['almost two silent minutes', [[-90, 119]], []],
  ['ten silent minutes', [[-90, 600]], ['alert']],
  ['no reading at all', [[null, 120]], ['alert']],
  [
    'silence that follows a stall counts from its start',
    [
      [-30, 1],
      [null, 60],
      [-95, 60],
    ],
    ['alert'],
  ],
  [
    'a word between two silences',
    [
      [-95, 121],
      [-89, 0.25],
      [-95, 121],
    ],
    ['alert', 'clear', 'alert'],
  ],
])('dead microphone: %s', (_, stretches, expected) => {
  const events: string[] = [];
  // The floor itself is silent, so -90 alerts and -89 clears. Ten silent minutes still give one
  // alert.
  const watcher = createDeadMicAlert({
    floorDb: -90,
    afterMs: 120_000,
    stallMs: 45_000,
    isPaused: () => false,
    onAlert: () => events.push('alert'),
    onClear: () => events.push('clear'),
  });
  watcher.restart();
  play(stretches, watcher.track, watcher.check);
  expect(events).toEqual(expected);
});
