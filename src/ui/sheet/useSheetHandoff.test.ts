/*
 * Checks that `useSheetHandoff` runs one action per opening of a sheet, whichever signal of its
 * closing comes first. `openSheet` renders the hook with the sheet visible, and `hide` rerenders
 * it as closed, which starts the effect's path. Fake timers hold that path back until a test runs
 * them.
 */
import { act, renderHook } from '@testing-library/react-native';
import * as press from '@/services/device/input/press';
import { useSheetHandoff } from './useSheetHandoff';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const openSheet = () => {
  const requestClose = jest.fn();
  const hook = renderHook(({ visible }: { visible: boolean }) => useSheetHandoff(visible, requestClose), {
    initialProps: { visible: true },
  });
  return { ...hook, requestClose, hide: () => hook.rerender({ visible: false }) };
};

test('the first chosen action runs once, after the sheet has closed', () => {
  const { result, requestClose, hide, rerender } = openSheet();
  const [first, second] = [jest.fn(), jest.fn()];
  result.current.handOff(first);
  result.current.handOff(second);
  expect(requestClose).toHaveBeenCalledTimes(1);

  hide();
  expect(first).not.toHaveBeenCalled();
  act(() => jest.runAllTimers());
  // The timers have already run the action and emptied `pending`, so this late `onDismiss` finds
  // nothing to run.
  result.current.onDismiss();
  expect(first).toHaveBeenCalledTimes(1);
  expect(second).not.toHaveBeenCalled();

  rerender({ visible: true });
  result.current.handOff(second);
  hide();
  // Here `onDismiss` comes first. The timer's callback then finds that `pending` no longer holds
  // its action, and does nothing.
  result.current.onDismiss();
  act(() => jest.runAllTimers());
  expect(second).toHaveBeenCalledTimes(1);
});

test('in browsers, an action that needs the press runs immediately, and only once', () => {
  jest.replaceProperty(press, 'mustActDuringPress', true);
  const { result, requestClose, hide } = openSheet();
  const [first, second] = [jest.fn(), jest.fn()];
  result.current.handOff(first, { needsUserGesture: true });
  expect(first).toHaveBeenCalledTimes(1);
  // The first action has left an empty function in `pending`, so this call returns before it
  // reaches `requestClose` or `second`.
  result.current.handOff(second, { needsUserGesture: true });
  hide();
  act(() => jest.runAllTimers());
  expect([first, second, requestClose].map(({ mock }) => mock.calls.length)).toEqual([1, 0, 1]);
});

test.each([
  ['is dropped if its component is unmounted while the sheet is open', false, 0],
  ['runs even if its component is unmounted right after the sheet has closed', true, 1],
])('a pending action %s', (_, hasSheetClosed, runs) => {
  const { result, hide, unmount } = openSheet();
  const action = jest.fn();
  result.current.handOff(action);
  if (hasSheetClosed) hide();
  unmount();
  jest.runAllTimers();
  expect(action).toHaveBeenCalledTimes(runs);
});
