/*
 * Checks how the list waits for a reply's end to stop changing, and how far it may then scroll.
 */
import { createListEnd } from './listEnd';
import { distanceToScroll } from './replyEnd';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the list scrolls only once after a reply, when everything below it has appeared', () => {
  const list = createListEnd();
  const settled = jest.fn();
  list.reply.settled.on(settled);
  list.reply.messagesChanged(2, true);
  expect(list.handleLayout({ height: 800, contentHeight: 2000 })).toBe(true);

  list.reply.messagesChanged(2, false);
  // Each growth comes 300 ms after the last change and restarts the wait of 400 ms, so nothing
  // settles although 600 ms pass in all.
  for (const contentHeight of [2130, 2180]) {
    jest.advanceTimersByTime(300);
    expect([list.handleLayout({ contentHeight }), settled.mock.calls.length]).toEqual([false, 0]);
  }
  jest.advanceTimersByTime(1000);
  expect([settled.mock.calls.length, list.getView().toEnd]).toEqual([1, 180]);

  // 400 points are below now, but the button waits until the reply has settled again.
  expect([list.handleLayout({ contentHeight: 2400 }), list.showsButton.snapshot()]).toEqual([false, false]);
  jest.advanceTimersByTime(1000);
  list.updateScrollButton();
  expect(list.showsButton.snapshot()).toBe(true);

  // A new message ends the waiting, so the list scrolls at once again.
  list.reply.messagesChanged(4, true);
  expect(list.handleLayout({ contentHeight: 2300 })).toBe(true);
});

test.each([
  ['a short reply: to the end', 180, 300, 180],
  ['a longer reply: until its beginning is at the top', 180, 100, 100],
  ['a reply whose beginning is above the screen: to the end', 180, -900, 180],
])('%s', (_, toEnd, startsBelowTop, way) => {
  expect(distanceToScroll(toEnd, startsBelowTop)).toBe(way);
});
