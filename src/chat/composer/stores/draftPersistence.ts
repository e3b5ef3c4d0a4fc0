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

function logFailure(what: 'save' | 'load' | 'clear', error: unknown) {
  console.warn(`[DraftChat] Failed to ${what} draft:`, error);
  return null;
}

/** One after the other, so that a slow save can't land behind the clear that followed it. Never fails. */
const inTurn = <Result>(what: 'save' | 'load' | 'clear', task: () => Promise<Result>) =>
  enqueue(task).catch((error) => logFailure(what, error));

/** Each chat has a draft of its own. The conversations that have no chat yet share one, whoever writes. */
type Place = { userId: string; chatId: string | null };

const keyOf = ({ userId, chatId }: Place) => (chatId ? `${DRAFT_KEY}:${userId}:${chatId}` : DRAFT_KEY);

const isOwner = async ({ userId, chatId }: Place) =>
  chatId !== null || (await keyValueStore.getItem(OWNER_KEY)) === userId;

type SavedDraft = {
  text: string;
  /** Comes into the field after the text. */
  waiting: string;
  /** The last text that was sent from here: it may still stand in another tab. */
  sent: string;
  sentAt: number;
};

const NO_DRAFT: SavedDraft = { text: '', waiting: '', sent: '', sentAt: 0 };

async function readSavedDraft(key: string): Promise<SavedDraft> {
  const saved = parseDraft(await keyValueStore.getItem(key));
  if (Date.now() - (asNumber(saved.savedAt) ?? Infinity) > KEPT_MS) {
    await keyValueStore.removeItem(key);
    return NO_DRAFT;
  }
  return {
    text: asText(saved.text) ?? '',
    waiting: asText(saved.waiting) ?? '',
    sent: asText(saved.sent) ?? '',
    sentAt: asNumber(saved.sentAt) ?? 0,
  };
}

function parseDraft(stored: string | null) {
  try {
    return asRecord(JSON.parse(stored ?? '{}'));
  } catch (error) {
    return asRecord(logFailure('load', error));
  }
}

async function changeSavedDraft(place: Place, changes: Partial<SavedDraft>) {
  const isOwn = await isOwner(place);
  const draft = { ...(isOwn ? await readSavedDraft(keyOf(place)) : NO_DRAFT), ...changes };
  if (!(draft.text + draft.waiting + draft.sent).trim()) {
    return isOwn ? keyValueStore.removeItem(keyOf(place)) : undefined;
  }
  if (!isOwn) {
    // In this order no draft ever lies under the name of somebody else.
    await keyValueStore.removeItem(DRAFT_KEY);
    await keyValueStore.setItem(OWNER_KEY, place.userId);
  }
  await keyValueStore.setItem(keyOf(place), JSON.stringify({ ...draft, savedAt: Date.now() }));
}

const loadChatDraft = (place: Place) =>
  inTurn('load', async () => {
    const saved = await readSavedDraft(keyOf(place));
    return (await isOwner(place)) ? saved : null;
  });

/** Those of chats that nobody opens any more. */
const dropOldDrafts = () =>
  inTurn('clear', async () => {
    const keys = await keyValueStore.getAllKeys();
    for (const key of keys) if (key.startsWith(`${DRAFT_KEY}:`)) await readSavedDraft(key);
  });

/** Call it before the field is emptied by a send. */
export function noteDraftSent(draft: ChatDraftStore, chatId: string | null) {
  const userId = signedInUserId();
  const note = { text: draft.getWaiting(), waiting: '', sent: draft.getSnapshot(), sentAt: Date.now() };
  if (userId) void inTurn('clear', () => changeSavedDraft({ userId, chatId }, note));
}

type Conversation = ReadOnlyStore<{ chatId: string | null; isMinted: boolean }>;

/**
 * Keeps what is typed on the device, and brings it back into the chat in which it stood. When the user opens
 * another one, it goes along.
 */
export function keepDraftOnDevice(
  draft: ChatDraftStore,
  conversation: Conversation,
  readText = draft.getSnapshot,
): Stop {
  const userId = signedInUserId();
  if (!userId) return () => {};
  let changedAt = 0;

  function readChatId() {
    const { chatId, isMinted } = conversation.snapshot();
    return isMinted ? null : chatId;
  }

  function keepFor(place: Place): Stop {
    const revision = draft.getRevision();
    const wasFree = !draft.hasText();
    const stops: Stop[] = [];
    let isLeft = false;

    /** Another tab has sent the text that stands here since before. */
    async function isSentElsewhere() {
      const { sent, sentAt } = await readSavedDraft(keyOf(place));
      return sent !== '' && sent === draft.getSnapshot() && sentAt > changedAt;
    }

    const save = () =>
      inTurn('save', async () => {
        if (await isSentElsewhere()) return;
        await changeSavedDraft(place, { text: readText(), waiting: draft.getWaiting() });
      });
    const saveSoon = debounce(save, SAVE_DELAY_MS);

    const dropSentDraft = () =>
      inTurn('load', async () => {
        if ((await isOwner(place)) && (await isSentElsewhere())) draft.next();
      });

    // Until the saved draft has been read, a save would put the empty field in its place.
    void loadChatDraft(place).then((saved) => {
      if (isLeft) return;
      const { text, waiting } = saved ?? NO_DRAFT;
      // What has come along, or arrived since, stays in front.
      if (text && wasFree && draft.getRevision() === revision) draft.set(text);
      else if (text !== draft.getSnapshot()) draft.keepForLater(text);
      draft.keepForLater(waiting);
      void save();
      stops.push(
        draft.subscribe(saveSoon),
        onForegroundChange((isActive) => {
          if (isActive) return void dropSentDraft();
          saveSoon();
          saveSoon.flush();
        }),
      );
    });

    return () => {
      isLeft = true;
      const wasKept = stops.length > 0;
      stopAll(stops)();
      // A screen that goes away has nobody else to save its last words.
      if (readChatId() === place.chatId) return saveSoon.flush();
      saveSoon.cancel();
      if (wasKept) void inTurn('clear', () => changeSavedDraft(place, { text: '', waiting: '' }));
    };
  }

  const stop = stopAll([
    draft.subscribe(() => {
      changedAt = Date.now();
    }),
    watchValue([conversation], readChatId, (chatId) => keepFor({ userId, chatId })),
  ]);
  void dropOldDrafts();
  return stop;
}
