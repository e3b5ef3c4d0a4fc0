/** How long the simulated model takes to prepare an answer. */
export const THINKING_MS = 1000;

const NETWORK_DELAY_MS = 150;

export const withNetworkDelay =
  <Values extends unknown[]>(receive: (...values: Values) => unknown) =>
  (...values: Values) =>
    void setTimeout(() => receive(...values), NETWORK_DELAY_MS);
