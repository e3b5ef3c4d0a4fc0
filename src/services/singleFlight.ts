/**
 * Runs the task only once at a time: a call during a run gets the result of that run. Calls with different
 * keys are independent.
 */
export function singleFlight<Values extends unknown[], Result>(
  task: (...values: Values) => Promise<Result>,
  keyOf: (...values: Values) => string = () => '',
) {
  const running = new Map<string, Promise<Result>>();
  return (...values: Values) => {
    const key = keyOf(...values);
    const run = running.get(key) ?? task(...values).finally(() => running.delete(key));
    running.set(key, run);
    return run;
  };
}
