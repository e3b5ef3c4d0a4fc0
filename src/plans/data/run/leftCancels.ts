import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { lazyModule } from '@/services/lazyModule';
import { PLAN_CANCEL_PREFIX } from './cancelPrefix';

const cancelledRuns = lazyModule(() => import('@/plans/stores/cancelledRuns'));

/** Cancels runs that the user cancelled before the app ended, if the service hasn't confirmed it. */
export async function finishCancellingRuns() {
  const keys = await keyValueStore.getAllKeys().catch(() => []);
  if (!keys.some((key) => key.startsWith(PLAN_CANCEL_PREFIX))) return;
  await cancelledRuns.load().then(({ resumeCancels }) => resumeCancels(), console.warn);
}
