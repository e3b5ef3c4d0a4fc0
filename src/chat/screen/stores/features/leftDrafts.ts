import { CANVAS_DRAFT_PREFIX } from '@/chat/data/canvasDraftPrefix';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { lazyModule } from '@/services/lazyModule';
import { singleFlight } from '@/services/singleFlight';
import { isOnline, watchNetworkStatus } from '@/services/useNetworkStatus';
import { stopAll } from '@/services/watchStores';

const sync = lazyModule(() => import('@/canvas/data/workspace/leftDrafts'));

/** Only who has left something behind needs the canvas's code for it. */
const sendLeft = singleFlight(async () => {
  const keys = await keyValueStore.getAllKeys().catch(() => []);
  if (!keys.some((key) => key.startsWith(CANVAS_DRAFT_PREFIX))) return;
  await sync.load().then(
    ({ sendLeftDrafts }) => sendLeftDrafts(),
    () => {},
  );
});

/** Sends edits that were made just before their chat or the app was left: now, on coming back, and on reconnecting. */
export function watchLeftDrafts() {
  void sendLeft();
  return stopAll([
    onForegroundChange((isActive) => isActive && void sendLeft()),
    watchNetworkStatus((status) => isOnline(status) && void sendLeft()),
  ]);
}
