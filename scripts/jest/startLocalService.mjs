import { startLocalService } from '../lib/localService.mjs';

/** One service for the whole run, which the tests' app finds as it finds any other. */
export default async () => {
  const service = await startLocalService({ lag: process.env.SERVICE_LAG || 0 });
  process.env.EXPO_PUBLIC_WEB_ORIGIN = service.origin;
  globalThis.stopLocalService = service.stop;
};
