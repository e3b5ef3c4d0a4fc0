/** One run at a time: whoever calls meanwhile gets the outcome of the run that is under way. */
export function singleFlight<Values extends unknown[], Result>(task: (...values: Values) => Promise<Result>) {
  let running: Promise<Result> | undefined;
  return (...values: Values) => {
    running ??= task(...values).finally(() => {
      running = undefined;
    });
    return running;
  };
}
