/**
 * One run at a time: whoever calls meanwhile gets the outcome of the run that is under way. Calls with different keys
 * don't concern each other.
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
