import { type ModelInfo, parseUserInitPayload } from '@/services/user/userInitPayload';

/** A model as the service sends it: named after its routing id, its provider that id's first segment. */
export const sentModel = (routingId: string, fields: object = {}) => ({
  id: `id:${routingId}`,
  openrouter_id: routingId,
  name: routingId,
  provider: routingId.split('/')[0],
  ...fields,
});

/** The same, as the app holds it. */
export const testModel = (routingId: string, fields: object = {}) =>
  parseUserInitPayload({ models: [sentModel(routingId, fields)] }).models[0] as ModelInfo;
