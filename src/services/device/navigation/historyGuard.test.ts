/** @jest-environment jsdom */
import { addPlaceToHistory, installHistoryGuard } from './historyGuard.web';

test('a back press soon after a reload keeps the forward button’s entries, also on a busy machine', () => {
  jest.useFakeTimers();
  history.replaceState({ number: 0, place: 'first chat' }, '');
  history.pushState({ number: 1, place: 'new chat' }, '');
  performance.getEntriesByType = () => [{ type: 'reload' }] as unknown as PerformanceEntryList;
  installHistoryGuard();
  const places: string[] = [];
  addPlaceToHistory('new chat', '/', (place) => places.push(place) > 0);

  // The browser arrives when the entry of the new chat is about to be checked.
  jest.advanceTimersByTime(598);
  history.back();
  jest.advanceTimersByTime(2);
  expect(places).toEqual(['new chat', 'first chat']);
  expect(history.state.number).toBe(0);
});
