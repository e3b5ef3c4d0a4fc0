import { createListEnd } from './listEnd';
import { distanceToScroll } from './replyEnd';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what comes below an ended reply moves the list once, when all of it is there', () => {
  const list = createListEnd();
  const settled = jest.fn();
  list.reply.settled.on(settled);
  list.reply.messagesChanged(2, true);
  expect(list.laidOut({ height: 800, contentHeight: 2000 })).toBe(true);

  list.reply.messagesChanged(2, false);
  for (const contentHeight of [2130, 2180]) {
    jest.advanceTimersByTime(300);
    expect([list.laidOut({ contentHeight }), settled.mock.calls.length]).toEqual([false, 0]);
  }
  jest.advanceTimersByTime(1000);
  expect([settled.mock.calls.length, list.getView().toEnd]).toEqual([1, 180]);

  expect([list.laidOut({ contentHeight: 2400 }), list.showsButton.snapshot()]).toEqual([false, false]);
  jest.advanceTimersByTime(1000);
  list.cameToRest();
  expect(list.showsButton.snapshot()).toBe(true);

  list.reply.messagesChanged(4, true);
  expect(list.laidOut({ contentHeight: 2300 })).toBe(true);
});

test.each([
  ['short: all of it shows', 180, 300, 180],
  ['its beginning stays at the top', 180, 100, 100],
  ['long: its beginning has gone already', 180, -900, 180],
])('%s', (_, toEnd, startsBelowTop, way) => {
  expect(distanceToScroll(toEnd, startsBelowTop)).toBe(way);
});
