/*
 * Checks that failures in a series of queued actions add up to one retry, which leaves out the
 * action that succeeded.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useActionRunner } from './useActionRunner';

test('of several actions in a row, those that have failed can be repeated', async () => {
  const { result } = renderHook(useActionRunner);
  let isOnline = false;
  const done: string[] = [];
  // Fails only while offline, so the same operation can succeed when it is repeated.
  const action = (name: string, mayFail: boolean) => async () => {
    if (mayFail && !isOnline) throw new Error('offline');
    done.push(name);
  };
  await act(async () => {
    result.current.runInOrder(action('a', true));
    result.current.runInOrder(action('b', true));
    result.current.runInOrder(action('c', false));
  });
  // The failures of "a" and "b" don't stop "c".
  expect(done).toEqual(['c']);

  isOnline = true;
  await act(async () => result.current.retry?.());
  // The retry keeps the original order, "a" before "b".
  expect(done).toEqual(['c', 'a', 'b']);
  expect(result.current.retry).toBeNull();
});
