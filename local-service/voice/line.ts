/** How long the model prepares an answer. */
export const THINKING_MS = 1000;

const LINE_MS = 150;

/** What is sent to a provider, or by it, is on its way for a while. */
export const delayed =
  <Values extends unknown[]>(take: (...values: Values) => unknown) =>
  (...values: Values) =>
    void setTimeout(() => take(...values), LINE_MS);
