/** How long the simulated model takes to prepare an answer. */
export const THINKING_MS = 1000;

const LINE_MS = 150;

/** Delays a message between the app and the provider, as a network does. */
export const delayed =
  <Values extends unknown[]>(take: (...values: Values) => unknown) =>
  (...values: Values) =>
    void setTimeout(() => take(...values), LINE_MS);
