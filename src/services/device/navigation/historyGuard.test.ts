/** @jest-environment jsdom */
import { addPlaceToHistory, installHistoryGuard, isPlacePending } from './historyGuard.web';

let mockLayer: (() => void) | undefined;
jest.mock('../screen/backButton.web', () => ({ layerToClose: () => mockLayer }));

// A reload of the meetings, which the user has opened from a new chat.
beforeAll(() => {
  jest.useFakeTimers();
  history.replaceState({ number: 0, place: 'first chat' }, '', '/');
  history.pushState({ number: 1, place: 'new chat' }, '', '/');
  history.pushState({ number: 2 }, '', '/meetings');
  performance.getEntriesByType = () =>
    [{ type: 'reload', name: location.href }] as unknown as PerformanceEntryList;
  installHistoryGuard();
});

test('the router hears of a back press from before it listened, and keeps the address', () => {
  history.back();
  jest.advanceTimersByTime(10);
  const router = jest.fn();
  window.addEventListener('popstate', router);
  for (const id of ['first', 'second']) history.replaceState({ id }, '', '/meetings');
  jest.advanceTimersByTime(10);
  expect(router).toHaveBeenCalledTimes(1);
  expect([location.pathname, history.state.place]).toEqual(['/', 'new chat']);
});

test('a back press soon after the start keeps the forward button’s entries, also on a busy machine', () => {
  const places: string[] = [];
  const leave = addPlaceToHistory('new chat', '/', (place) => places.push(place) > 0);
  // The browser arrives when the new chat's entry is about to be checked.
  expect(isPlacePending()).toBe(true);
  jest.advanceTimersByTime(598);
  expect(isPlacePending()).toBe(false);
  history.back();
  jest.advanceTimersByTime(2);
  expect(places).toEqual(['new chat', 'first chat']);
  expect(history.state.number).toBe(0);
  leave();
});

test('a double press in Safari closes a document, and then leads to the entry before', () => {
  history.forward();
  jest.advanceTimersByTime(10);
  history.forward();
  jest.advanceTimersByTime(10);
  const close = jest.fn(() => {
    mockLayer = undefined;
  });
  mockLayer = close;
  history.back();
  jest.advanceTimersByTime(10);
  expect([close.mock.calls.length, history.state.number]).toEqual([1, 2]);
  // Safari counts the second press from the entry to which the first one led.
  History.prototype.go.call(history, -2);
  jest.advanceTimersByTime(10);
  expect(history.state.number).toBe(1);
});

test('a message that is sent right after the screen has opened keeps its chat open', () => {
  // No screen with places is open when the user goes back.
  history.back();
  jest.advanceTimersByTime(10);
  const onReturn = jest.fn(() => true);
  const leave = addPlaceToHistory('new chat', '/', onReturn);
  jest.advanceTimersByTime(100);
  leave();
  addPlaceToHistory('sent chat?', '/', onReturn);
  jest.advanceTimersByTime(1000);
  expect(onReturn).not.toHaveBeenCalled();
  expect(history.state.place).toBe('sent chat?');
});
