import type { ReadOnlyStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { asNumber, asRecord, asText } from '@/services/parse';
import { signedInUserId } from '@/services/session/userChange';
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

/** `waiting` comes into the field after the text. `sent` tells other tabs, in which it may still stand. */
type SavedDraft = { text: string; waiting: string; sent: string | null; savedAt: number | null };

async function readSavedDraft(): Promise<SavedDraft> {
  const saved = asRecord(JSON.parse((await keyValueStore.getItem(DRAFT_KEY)) ?? '{}'));
  return {
    text: asText(saved.text) ?? '',
    waiting: asText(saved.waiting) ?? '',
    sent: asText(saved.sent),
    savedAt: asNumber(saved.savedAt),
  };
}

async function writeSavedDraft(userId: string, draft: Omit<SavedDraft, 'savedAt'>) {
  const isOwn = await isOwner(userId);
  if (![draft.text, draft.waiting, draft.sent].some((text) => text?.trim())) {
    return isOwn ? keyValueStore.removeItem(DRAFT_KEY) : undefined;
  }
  if (!isOwn) {
    // In this order no draft ever lies under the name of somebody else.
    await keyValueStore.removeItem(DRAFT_KEY);
    await keyValueStore.setItem(OWNER_KEY, userId);
  }
  await keyValueStore.setItem(DRAFT_KEY, JSON.stringify({ ...draft, savedAt: Date.now() }));
}

const loadChatDraft = (userId: string) =>
  inTurn('load', async () => {
    const saved = await readSavedDraft();
    if (Date.now() - (saved.savedAt ?? Infinity) <= KEPT_MS) return (await isOwner(userId)) ? saved : null;
    await keyValueStore.removeItem(DRAFT_KEY);
    return null;
  });

/** Call it before the field is emptied by a send. */
export function noteDraftSent(draft: ChatDraftStore) {
  const userId = signedInUserId();
  const note = { text: draft.getWaiting(), waiting: '', sent: draft.getSnapshot() };
  if (userId) void inTurn('clear', () => writeSavedDraft(userId, note));
}

type OpenChat = ReadOnlyStore<{ chatId: string | null }>;

/** Keeps what is typed for a new chat on the device, and brings it back if the screen begins with one. */
export function keepDraftOnDevice(
  draft: ChatDraftStore,
  openChat: OpenChat,
  readText = draft.getSnapshot,
): Stop {
  const userId = signedInUserId();
  if (!userId) return () => {};
  let mayRestore = true;
  let changedAt = 0;

  /** Another tab has sent the text that stands here since before. */
  async function isSentElsewhere() {
    const { sent, savedAt } = await readSavedDraft();
    return Boolean(sent) && sent === draft.getSnapshot() && (savedAt ?? 0) > changedAt;
  }

  const save = () =>
    inTurn('save', async () => {
      if (await isSentElsewhere()) return;
      await writeSavedDraft(userId, { text: readText(), waiting: draft.getWaiting(), sent: null });
    });

  const dropSentDraft = () =>
    inTurn('load', async () => {
      if ((await isOwner(userId)) && (await isSentElsewhere())) draft.next();
    });

  const follow = (chatId: string | null) => {
    const restores = mayRestore;
    mayRestore = false;
    if (chatId) return;

    const revision = draft.getRevision();
    const saveSoon = debounce(save, SAVE_DELAY_MS);
    const stops: Stop[] = [];
    let isLeft = false;

    function startSaving() {
      saveSoon();
      stops.push(
        draft.subscribe(saveSoon),
        onForegroundChange((isActive) => {
          if (isActive) return void dropSentDraft();
          saveSoon();
          saveSoon.flush();
        }),
      );
    }

    // Until the saved draft has been read, a save would put the empty field in its place.
    if (!restores) startSaving();
    else
      void loadChatDraft(userId).then((saved) => {
        if (isLeft) return;
        // What has arrived since stays in front.
        if (saved && draft.getRevision() !== revision) draft.keepForLater(saved.text);
        else if (saved?.text) draft.set(saved.text);
        if (saved) draft.keepForLater(saved.waiting);
        startSaving();
      });

    return () => {
      isLeft = true;
      stopAll(stops)();
      // A screen that goes away has nobody else to save its last words.
      if (openChat.snapshot().chatId === null) saveSoon.flush();
      else saveSoon.cancel();
    };
  };

  return stopAll([
    draft.subscribe(() => {
      changedAt = Date.now();
    }),
    watchValue([openChat], () => openChat.snapshot().chatId, follow),
  ]);
}
