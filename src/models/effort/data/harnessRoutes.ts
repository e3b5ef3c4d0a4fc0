/** The model for a part of a turn. */
export type Route = { model: string; role?: string; reason?: string };

/** "openai/gpt-5.4-mini" → "GPT 5.4 Mini". */
export const prettyHarnessModel = (modelId: string) =>
  modelId
    .slice(modelId.indexOf('/') + 1)
    .replaceAll('-', ' ')
    .replace(/\b(gpt|ai)\b/gi, (word) => word.toUpperCase())
    .replace(/\b\w/g, (first) => first.toUpperCase())
    // In names such as "gpt4", "gpt" isn't a word.
    .replaceAll('Gpt', 'GPT');

/**
 * `summary` lists a turn's models, such as "GPT 5.4 → Kimi K2.6", and `handOvers` has a line for each change of model
 * or role, with its reason.
 */
export function summarizeRoutes(routes: readonly Route[]) {
  const changesOf = (field: 'model' | 'role') => (route: Route, index: number) =>
    route.model !== routes[index - 1]?.model || route[field] !== routes[index - 1]?.[field];
  return {
    summary: routes
      .filter(changesOf('model'))
      .map(({ model }) => prettyHarnessModel(model))
      .join(' → '),
    modelCount: new Set(routes.map(({ model }) => model)).size,
    handOvers: routes
      .filter(changesOf('role'))
      .map(({ model, role, reason }) => [model, role, reason].filter(Boolean).join(' · ')),
  };
}
