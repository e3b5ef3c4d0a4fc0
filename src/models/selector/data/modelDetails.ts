/*
 * Turns a model's raw data into what a details view can show: suggested use cases, token counts
 * and modality names. The functions are pure and take the copy as an argument where they need
 * wording.
 */
import { formatContextLength, hasCapability } from '@/models/data/catalogue';
import type { ModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { ModelInfo } from '@/services/user/userInitPayload';

export type UseCase = keyof ModelSelectorCopy['useCases'];

const PROVIDER_USE_CASES = new Map<string, UseCase[]>([
  ['anthropic', ['coding', 'writing']],
  ['openai', ['generalChat', 'coding']],
  ['google', ['generalChat', 'research']],
  ['meta', ['coding', 'generalChat']],
  ['mistral', ['coding', 'writing']],
  ['deepseek', ['coding', 'complexAnalysis']],
  ['xai', ['generalChat', 'writing']],
  ['perplexity', ['research', 'generalChat']],
  ['cohere', ['writing', 'generalChat']],
  ['black-forest-labs', ['creativeImagery', 'writing']],
]);

/** Returns two to four use cases: first what the model can do, then what its maker is known for. */
export function generateUseCases(model: ModelInfo): UseCase[] {
  // The order is the priority, since only the first four survive. A model with four or more
  // abilities shows none of its provider's use cases. A context of exactly 100,000 tokens counts
  // as long, and an unknown one counts as 0.
  const byAbility: [UseCase, boolean][] = [
    ['complexAnalysis', hasCapability(model, 'reasoning')],
    ['imageUnderstanding', hasCapability(model, 'vision')],
    ['creativeImagery', hasCapability(model, 'image_gen')],
    ['research', hasCapability(model, 'web_search')],
    ['toolUse', hasCapability(model, 'function_calling')],
    ['longDocuments', (model.context_length ?? 0) >= 100_000],
  ];
  // Lowercases and strips other characters, so "OpenAI" finds openai. Unknown providers get a
  // general pair.
  const provider = model.provider.toLowerCase().replace(/[^a-z0-9-]/g, '');
  const byProvider = PROVIDER_USE_CASES.get(provider) ?? ['generalChat', 'writing'];
  const supported = byAbility.filter(([, isSupported]) => isSupported).map(([useCase]) => useCase);
  // The set drops repeats and keeps the first position.
  return [...new Set([...supported, ...byProvider])].slice(0, 4);
}

/**
 * Null, zero and negative counts all show a dash.
 */
export const formatTokenMetric = (tokens: number | null, copy: ModelSelectorCopy) =>
  tokens && tokens > 0 ? copy.detail.tokenCount(formatContextLength(tokens)) : '—';

export function formatModalities(modalities: string[], copy: ModelSelectorCopy) {
  const names = new Map(Object.entries(copy.modalities));
  // An unknown modality keeps its id as written, and an empty list reads as text.
  return modalities.map((id) => names.get(id.toLowerCase()) ?? id).join(', ') || copy.modalities.text;
}
