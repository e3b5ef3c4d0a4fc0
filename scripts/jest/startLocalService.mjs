import { startLocalService } from '../lib/localService.mjs';

/** Starts one local service for the whole run. The app finds it by the variable that also names a hosted one. */
export default async () => {
  const service = await startLocalService({ lag: process.env.SERVICE_LAG || 0 });
  process.env.EXPO_PUBLIC_WEB_ORIGIN = service.origin;
  globalThis.stopLocalService = service.stop;
};
