import { getProviderFromId, isProviderKey, PROVIDER_INFO } from '@/models/data/providers';
import type { ModelInfo } from '@/services/user/userInitPayload';

/** Returns "other" if the model has no provider, and its routing id no well-known one. */
export const providerKey = (model: ModelInfo) =>
  model.provider.trim().toLowerCase() || getProviderFromId(model.openrouter_id);

function providerDisplayName(key: string) {
  if (isProviderKey(key)) return PROVIDER_INFO[key].name;
  const words = key.split(/[-_\s]+/).filter(Boolean);
  return words.map((word) => word.charAt(0).toUpperCase() + word.slice(1)).join(' ');
}

const orderOf = (key: string) => (isProviderKey(key) ? PROVIDER_INFO[key].order : 999);

/** Groups the models by provider: first the well-known ones, then "other", then the rest by name. */
export function groupByProvider(models: ModelInfo[]) {
  return [...new Set(models.map(providerKey))]
    .map((key) => ({
      key,
      label: providerDisplayName(key),
      models: models.filter((model) => providerKey(model) === key),
    }))
    .sort((one, other) => orderOf(one.key) - orderOf(other.key) || one.label.localeCompare(other.label));
}

/** Returns the providers by which a list can be filtered. */
export const listProviders = (models: ModelInfo[]) =>
  groupByProvider(models).filter(({ key }) => key !== 'other');
