import { CANVAS_DRAFTS } from '@/canvas/data/canvasDraftPrefix';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { lazyModule } from '@/services/lazyModule';
import { singleFlight } from '@/services/singleFlight';
import { isOnline, watchNetworkStatus } from '@/services/useNetworkStatus';
import { stopAll } from '@/services/watchStores';
import type { ChatSession } from '../chatSession';
import { handleDeletedChat } from '../conversation/deletedChat';

const sync = lazyModule(() => import('@/canvas/data/workspace/sendDraftsOfClosedChats'));

/** Sends drafts of canvas documents that the service lacks. Loads the canvas's code only if there are any. */
const sendLeft = singleFlight(async (chat: ChatSession) => {
  const keys = await keyValueStore.getAllKeys().catch(() => []);
  if (!keys.some((key) => key.startsWith(CANVAS_DRAFTS))) return;
  // Drafts can't be sent if their chat was deleted.
  const deletedChatIds = await sync.load().then(
    ({ sendDraftsOfClosedChats }) => sendDraftsOfClosedChats(),
    () => [],
  );
  for (const chatId of deletedChatIds) void handleDeletedChat(chat, chatId);
});

/**
 * Sends changes that the user made in the canvas right before leaving: now, when the app returns to the foreground, and
 * once online.
 */
export function watchLeftDrafts(chat: ChatSession) {
  void sendLeft(chat);
  return stopAll([
    onForegroundChange((isActive) => isActive && void sendLeft(chat)),
    watchNetworkStatus((status) => isOnline(status) && void sendLeft(chat)),
  ]);
}
