import { CANVAS_DRAFTS } from '@/canvas/data/canvasDraftPrefix';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { lazyModule } from '@/services/lazyModule';
import { singleFlight } from '@/services/singleFlight';
import { isOnline, watchNetworkStatus } from '@/services/useNetworkStatus';
import { stopAll } from '@/services/watchStores';
import type { ChatSession } from '../chatSession';
import { tellChatDeleted } from '../conversation/deletedChat';

const sync = lazyModule(() => import('@/canvas/data/workspace/leftDrafts'));

/** Only who has left something behind needs the canvas's code for it. */
const sendLeft = singleFlight(async (chat: ChatSession) => {
  const keys = await keyValueStore.getAllKeys().catch(() => []);
  if (!keys.some((key) => key.startsWith(CANVAS_DRAFTS))) return;
  const gone = await sync.load().then(
    ({ sendLeftDrafts }) => sendLeftDrafts(),
    () => [],
  );
  for (const chatId of gone) void tellChatDeleted(chat, chatId);
});

/** Sends edits that were made just before their chat or the app was left: now, on coming back, and on reconnecting. */
export function watchLeftDrafts(chat: ChatSession) {
  void sendLeft(chat);
  return stopAll([
    onForegroundChange((isActive) => isActive && void sendLeft(chat)),
    watchNetworkStatus((status) => isOnline(status) && void sendLeft(chat)),
  ]);
}
