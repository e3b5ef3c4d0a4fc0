import type { EnterprisePolicy, ModelInfo } from '@/services/user/userInitPayload';

export const filterModelsByPolicies = (models: ModelInfo[], policies: EnterprisePolicy[] = []) =>
  models.filter(
    (model) => evaluateModelAccess(policies, [model.openrouter_id, model.gateway_model_id]).allowed,
  );

/** A policy may name a model by any of these `ids`. */
function evaluateModelAccess(policies: EnterprisePolicy[], ids: (string | null)[]) {
  const isListed = (key: string) => listedModels(policies, key)?.some((id) => ids.includes(id));
  return { allowed: isListed('model_allowlist') !== false && !isListed('model_blocklist') };
}

/** Only the first policy of each kind counts. */
const listedModels = (policies: EnterprisePolicy[], key: string) =>
  policies.find((policy) => policy.policy_type === 'model_access' && policy.policy_key === key)?.policy_value
    .models;
