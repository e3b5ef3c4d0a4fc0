/** The keys are the first part of a routing id: "openai/gpt-4o" → "openai". */
export const PROVIDER_INFO = {
  openai: { name: 'OpenAI', order: 1 },
  anthropic: { name: 'Anthropic', order: 2 },
  google: { name: 'Google', order: 3 },
  meta: { name: 'Meta', order: 4 },
  mistral: { name: 'Mistral', order: 5 },
  perplexity: { name: 'Perplexity', order: 6 },
  cohere: { name: 'Cohere', order: 7 },
  deepseek: { name: 'DeepSeek', order: 8 },
  qwen: { name: 'Qwen', order: 9 },
  fal: { name: 'FAL', order: 10 },
  'fal-ai': { name: 'FAL', order: 10 },
  'black-forest-labs': { name: 'Black Forest', order: 11 },
  other: { name: 'Other', order: 100 },
};

export type ProviderKey = keyof typeof PROVIDER_INFO;

/**
 * `Object.hasOwn` ignores inherited names, so "constructor" isn't taken for a provider, as it
 * would be with `in`.
 */
export const isProviderKey = (key: string): key is ProviderKey => Object.hasOwn(PROVIDER_INFO, key);

/**
 * The result can always be looked up in `PROVIDER_INFO`, because an unlisted first part becomes
 * "other".
 */
export function getProviderFromId(routingId: string): ProviderKey {
  // Without a slash, the whole id is the first part: "OpenAI" gives "openai".
  const key = routingId.split('/')[0]?.toLowerCase() ?? '';
  return isProviderKey(key) ? key : 'other';
}
