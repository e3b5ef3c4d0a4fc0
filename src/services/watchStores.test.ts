/*
 * Checks that `watchValue` pairs each run with one clean-up.
 */
import { createStore } from './createStore';
import { watchValue } from './watchStores';

test('every run of an effect is cleaned up once, also one that changes its own value', () => {
  const count = createStore(0);
  const calls: string[] = [];
  const stop = watchValue([count], count.snapshot, (value) => {
    calls.push(`run ${value}`);
    // Starts run 2 before run 1 has returned its clean-up, so 'end 1' follows 'run 2'.
    if (value === 1) count.set(2);
    return () => calls.push(`end ${value}`);
  });
  count.set(1);
  stop();
  count.set(3);
  expect(calls).toEqual(['run 0', 'end 0', 'run 1', 'run 2', 'end 1', 'end 2']);
});
