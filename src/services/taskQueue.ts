/**
 * Runs each task after the one before it. A failed task rejects only for its own caller, and the next one
 * still runs.
 */
export function createTaskQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <Result>(task: () => Promise<Result>): Promise<Result> => {
    const result = last.then(task);
    last = result.catch(() => {});
    return result;
  };
}
