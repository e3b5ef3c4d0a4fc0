import type { ReadOnlyStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { asNumber, asRecord, asText } from '@/services/parse';
import { createTaskQueue } from '@/services/taskQueue';
import { debounce } from '@/services/timing';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import type { ChatDraftStore } from './chatDraft';

const DRAFT_KEY = 'marrowtide_chat_draft';
/** The id of the user who wrote it: several may share a device. */
const OWNER_KEY = 'marrowtide_chat_draft_owner';
const SAVE_DELAY_MS = 1000;
const KEPT_MS = 24 * 60 * 60_000;

const enqueue = createTaskQueue();

/** One after the other, so that a slow save can't land behind the clear that followed it. Never fails. */
function inTurn<Result>(what: 'save' | 'load' | 'clear', task: () => Promise<Result>) {
  return enqueue(task).catch((error) => {
    console.warn(`[DraftChat] Failed to ${what} draft:`, error);
    return null;
  });
}

const isOwner = async (userId: string) => (await keyValueStore.getItem(OWNER_KEY)) === userId;

async function removeOwnDraft(userId: string) {
  if (await isOwner(userId)) await keyValueStore.removeItem(DRAFT_KEY);
}

export const clearChatDraft = (userId: string) => inTurn('clear', () => removeOwnDraft(userId));

const saveChatDraft = (userId: string, text: string) =>
  inTurn('save', async () => {
    if (!text.trim()) return removeOwnDraft(userId);
    if (!(await isOwner(userId))) {
      // In this order no draft ever lies under the name of somebody else.
      await keyValueStore.removeItem(DRAFT_KEY);
      await keyValueStore.setItem(OWNER_KEY, userId);
    }
    await keyValueStore.setItem(DRAFT_KEY, JSON.stringify({ text, savedAt: Date.now() }));
  });

const loadChatDraft = (userId: string) =>
  inTurn('load', async () => {
    const { text, savedAt } = asRecord(JSON.parse((await keyValueStore.getItem(DRAFT_KEY)) ?? '{}'));
    if (Date.now() - (asNumber(savedAt) ?? Infinity) <= KEPT_MS)
      return (await isOwner(userId)) ? asText(text) : null;
    await keyValueStore.removeItem(DRAFT_KEY);
    return null;
  });

type OpenChat = ReadOnlyStore<{ chatId: string | null }>;

/** Keeps what is typed for a new chat on the device, and brings it back if the screen begins with one. */
export function keepDraftOnDevice(draft: ChatDraftStore, openChat: OpenChat, userId: string): Stop {
  let mayRestore = true;

  function follow(chatId: string | null) {
    const restores = mayRestore;
    mayRestore = false;
    if (chatId) return;

    const revision = draft.getRevision();
    const saveSoon = debounce(() => saveChatDraft(userId, draft.getSnapshot()), SAVE_DELAY_MS);
    const stops: Stop[] = [saveSoon.cancel];
    let isLeft = false;

    function startSaving() {
      saveSoon();
      stops.push(
        draft.subscribe(saveSoon),
        onForegroundChange((isActive) => {
          if (isActive) return;
          saveSoon();
          saveSoon.flush();
        }),
      );
    }

    // Until the saved draft has been read, a save would put the empty field in its place.
    if (!restores) startSaving();
    else
      void loadChatDraft(userId).then((text) => {
        if (isLeft) return;
        if (text && draft.getRevision() === revision) draft.set(text);
        startSaving();
      });

    return () => {
      isLeft = true;
      stopAll(stops)();
    };
  }

  return watchValue([openChat], () => openChat.snapshot().chatId, follow);
}
