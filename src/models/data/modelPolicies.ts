import type { EnterprisePolicy, ModelInfo } from '@/services/user/userInitPayload';

/** The models that an organisation lets its members use. */
export function filterModelsByPolicies(models: ModelInfo[], policies: EnterprisePolicy[] = []): ModelInfo[] {
  const allowed = listedModels(policies, 'model_allowlist');
  const blocked = listedModels(policies, 'model_blocklist');

  return models.filter((model) => {
    const isListed = (list: string[]) =>
      list.some((id) => id === model.openrouter_id || id === model.gateway_model_id);
    return (!allowed || isListed(allowed)) && !(blocked && isListed(blocked));
  });
}

/** Only the first policy of a kind counts. */
const listedModels = (policies: EnterprisePolicy[], key: string) =>
  policies.find((policy) => policy.policy_type === 'model_access' && policy.policy_key === key)?.policy_value
    .models;
