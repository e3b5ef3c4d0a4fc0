import { type ModelInfo, parseUserInitPayload } from '@/services/user/userInitPayload';

/** A model as the service sends it. Its name is the routing id, and its provider the first segment of that id. */
export const sentModel = (routingId: string, fields: object = {}) => ({
  id: `id:${routingId}`,
  openrouter_id: routingId,
  name: routingId,
  provider: routingId.split('/')[0],
  ...fields,
});

/** The same model, as the app stores it after parsing. */
export const testModel = (routingId: string, fields: object = {}) =>
  parseUserInitPayload({ models: [sentModel(routingId, fields)] }).models[0] as ModelInfo;
