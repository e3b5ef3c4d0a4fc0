/*
 * Checks the order of queued tasks and who receives a failure.
 */
import { createTaskQueue } from './taskQueue';

test('a task waits for the one before, and runs even when that one fails', async () => {
  const enqueue = createTaskQueue();
  const steps: string[] = [];
  const failing = enqueue(async () => {
    // Keeps the first task unfinished while the second is queued. Without waiting, 'second' would
    // be recorded first.
    await new Promise((resolve) => setTimeout(resolve));
    steps.push('first');
    throw new Error('Disk full');
  });
  const next = enqueue(async () => steps.push('second'));

  await expect(failing).rejects.toThrow('Disk full');
  await next;
  expect(steps).toEqual(['first', 'second']);
});
