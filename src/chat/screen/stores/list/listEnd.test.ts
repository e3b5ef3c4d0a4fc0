/*
 * Drives the list's follow logic with plain numbers and checks whether the next growth asks for a
 * scroll to the end. Scrolls and layouts change the same state, so each step in a test builds on
 * the position left by the one before. The clock is faked because expansions and the end of a
 * reply depend on elapsed time.
 */
import { createListEnd } from './listEnd';

/** Opens a list of 2,000 points on a screen of 800, scrolled to its end. */
function openList() {
  const list = createListEnd();
  let contentHeight = 2000;
  list.handleLayout({ height: 800, contentHeight });
  return {
    ...list,
    scrollTo: (toStart: number) => list.handleScroll({ toStart, height: 800, contentHeight }),
    grow(by: number) {
      contentHeight += by;
      return list.handleLayout({ contentHeight });
    },
  };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('follows the end until the user scrolls up, and again when they scroll back', () => {
  const list = openList();
  expect(list.grow(50)).toBe(true);
  list.scrollTo(700);
  expect([list.grow(50), list.showsButton.snapshot()]).toEqual([false, true]);
  // This leaves 100 of 2,100 points below the screen: near enough to follow again, but the button
  // only disappears with the next growth, which brings the distance to 0.
  list.scrollTo(1200);
  expect([list.grow(50), list.showsButton.snapshot()]).toEqual([true, false]);
});

// Movement adds up until it exceeds 6 points, then counts anew. In the second case the slips add
// up to 2 + 3 = 5, too little to resume; in the third, 3 points up are too little to stop.
test.each([
  ['a short scroll up that a browser reports twice', [1200, 1160, 1160], false],
  ['a finger that rests after scrolling up, and slips', [1200, 1180, 1160, 1162, 1165], false],
  ['a finger that slips when released at the end', [900, 1100, 1200, 1197, 1197], true],
])('%s: follows %p', (_, places, follows) => {
  const list = openList();
  places.forEach(list.scrollTo);
  expect(list.grow(50)).toBe(follows);
});

test('stops following even if the user scrolls up slowly while the list grows', () => {
  const list = openList();
  // Each step is 3 points up from where the last growth put the list. The sum reaches -6, still
  // tolerated, and then -9.
  const follows = [1197, 1247, 1297].map((toStart) => {
    list.scrollTo(toStart);
    return list.grow(50);
  });
  expect(follows).toEqual([true, true, false]);
});

test('rounding errors of a zoomed browser don’t count as scrolling, however long the reply', () => {
  const list = openList();
  // Each place is 1.1 points short of the end. Seven of them would add up to 7.7 and stop the
  // following if they counted.
  const follows = [1198.9, 1248.9, 1298.9, 1348.9, 1398.9, 1448.9, 1498.9].map((toStart) => {
    list.scrollTo(toStart);
    return list.grow(50);
  });
  expect(follows).not.toContain(false);
});

test('goes on following after the window or the content has changed its height', () => {
  const list = openList();
  // The window was 50 points higher for a moment, which has moved the list to 1150.
  list.handleScroll({ toStart: 1150, height: 790, contentHeight: 2000 });
  expect(list.grow(50)).toBe(true);
  list.handleScroll({ toStart: 1000, height: 1000, contentHeight: 2040 });
  expect(list.grow(50)).toBe(true);
  // Only the content has shrunk here. The list ends up 40 points from its end, so counting the
  // move from 1100 to 900 would stop the following.
  list.handleScroll({ toStart: 900, height: 1000, contentHeight: 1940 });
  expect(list.grow(50)).toBe(true);
});

test('what the user expands stays in place, even if the list grows later', () => {
  const list = openList();
  list.expectExpansion();
  expect(list.grow(2700)).toBe(false);
  jest.advanceTimersByTime(5000);
  expect([list.grow(60), list.showsButton.snapshot()]).toEqual([false, true]);
});

test('after a reply with only its buttons out of view, its last lines stay above the keyboard', () => {
  const list = openList();
  list.reply.messagesChanged(2, true);
  list.reply.messagesChanged(2, false);
  expect(list.grow(100)).toBe(false);
  // The keyboard takes 300 points, so the list moves from 1200 to 1500 and the same 100 points
  // stay below.
  expect([list.handleLayout({ height: 500 }), list.getView().toEnd]).toEqual([true, 100]);
});

test('a press that expands nothing interrupts the following only for a moment', () => {
  const list = openList();
  list.expectExpansion();
  expect(list.grow(40)).toBe(false);
  jest.advanceTimersByTime(400);
  expect(list.grow(40)).toBe(true);
});

test('a send or the button makes the list follow its end again', () => {
  const list = openList();
  list.stopFollowing();
  expect([list.grow(400), list.showsButton.snapshot()]).toEqual([false, true]);
  list.follow();
  expect([list.grow(50), list.showsButton.snapshot()]).toEqual([true, false]);
});

test.each([
  ['at the end', 1200, true],
  ['farther above', 700, false],
])('after answers to a question, a user %s: follows %p', (_, toStart, follows) => {
  const list = openList();
  list.scrollTo(toStart);
  list.expectExpansion();
  list.grow(200);
  // The card collapses.
  list.grow(-100);
  // At the end, 200 - 100 = 100 points are left below, within the limit of 150; from 700 it is
  // 600.
  list.followIfNear();
  expect(list.grow(50)).toBe(follows);
});
