import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { lazyModule } from '@/services/lazyModule';
import { PLAN_CANCEL_PREFIX } from './cancelPrefix';

const cancelledRuns = lazyModule(() => import('@/plans/stores/cancelledRuns'));

/**
 * Finishes cancelling runs that the user cancelled just before the app ended. Such a run continues until the service
 * receives the request.
 */
export async function finishCancellingRuns() {
  const keys = await keyValueStore.getAllKeys().catch(() => []);
  if (!keys.some((key) => key.startsWith(PLAN_CANCEL_PREFIX))) return;
  await cancelledRuns.load().then(({ resumeCancels }) => resumeCancels(), console.warn);
}
