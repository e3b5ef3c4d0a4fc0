/*
 * Drives a follower as a screen would, with measurements through `update` and scroll events
 * through `noteScroll`, and compares the offsets it asks for. Time is faked, as the follower
 * judges a scroll event only after its own scroll has ended.
 */
import { createSpokenFollower, formatClock } from './spokenFollow';

beforeEach(() => {
  jest.useFakeTimers();
  // Runs the frame at once, so the offset is recorded before `update` returns.
  globalThis.requestAnimationFrame = (run) => Number(run(0));
});
afterEach(() => jest.useRealTimers());

/**
 * The lines are equal, so the estimate for a browser (290 / 29 = 10 lines of 30 characters) gives
 * the same offsets.
 */
const LINES = Array.from({ length: 10 }, (_, line) => ({ length: 30, y: 29 * line, height: 29 }));
const TEXT = { viewportHeight: 174, contentHeight: 290, textLength: 300 };

test.each([
  ['a phone', LINES],
  ['a browser', null],
])('on %s, the text follows the spoken line until the user scrolls away', (_, lines) => {
  const offsets: number[] = [];
  const follower = createSpokenFollower('model', (y) => offsets.push(y));
  follower.update({ ...TEXT, lines });
  follower.update({ playedMs: 2000, queuedMs: 2000 });
  // These are events of the automatic scroll, not of the user's. A poll within the same line doesn't begin another one.
  follower.noteScroll(0);
  follower.noteScroll(29);
  jest.advanceTimersByTime(400);
  follower.update({ playedMs: 1990, queuedMs: 2010 });
  follower.noteScroll(80);
  follower.update({ playedMs: 4000, queuedMs: 0 });
  // Half of 300 characters is 150, the end of the fifth line: 116 + 29 + 58 - 174 = 29. The scroll
  // to 80 is 51 away from that, over the tolerance of 32, so the last update moves nothing.
  expect(offsets).toEqual([29]);

  follower.noteScroll(50);
  follower.update({});
  // 50 is only 21 away from 29, so following resumes. The last line would want 174, but the text
  // can't scroll beyond 116.
  expect(offsets).toEqual([29, 116]);
});

test("the user's newest words stay in view, also after scrolling back to them", () => {
  const scrollTo = jest.fn();
  const follower = createSpokenFollower('user', scrollTo);
  follower.update({ ...TEXT, contentHeight: 500 });
  expect(scrollTo.mock.calls).toEqual([[326]]);

  jest.advanceTimersByTime(400);
  follower.noteScroll(100);
  follower.update({ contentHeight: 700 });
  follower.noteScroll(526);
  // 526 is the end of the text at a height of 700, so following resumes although the last
  // automatic target was 326.
  follower.update({ contentHeight: 729 });
  expect(scrollTo.mock.calls).toEqual([[326], [555]]);
});

test("a user's scroll during an automatic one counts, too", () => {
  const scrollTo = jest.fn();
  const follower = createSpokenFollower('user', scrollTo);
  follower.update({ ...TEXT, contentHeight: 500 });
  // The later offset replaces the first, and 226 is 100 away from the target.
  for (const offset of [326, 226]) follower.noteScroll(offset);
  jest.advanceTimersByTime(400);
  follower.update({ contentHeight: 529 });
  expect(scrollTo.mock.calls).toEqual([[326]]);
});

test('times are formatted as on a 12-hour clock', () => {
  const times = ['00:05', '12:30', '23:59', 'never'].map((time) =>
    formatClock(new Date(`2026-01-01T${time}`)),
  );
  expect(times).toEqual(['12:05 am', '12:30 pm', '11:59 pm', '']);
});
