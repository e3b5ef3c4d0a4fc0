import type { ReadOnlyStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { hashText } from '@/services/hashText';
import { asNumber, asRecord, asText, asTexts } from '@/services/parse';
import { signedInUserId } from '@/services/session/userChange';
import { createTaskQueue } from '@/services/taskQueue';
import { debounce } from '@/services/timing';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { type EarlierTry, joinTexts, type KeptDraft, keptOf } from '../data/draft';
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

type SavedDraft = KeptDraft & {
  /** Tells the last text that was sent from here, which may still stand in another tab. Its words needn't stay. */
  sentMark: string;
  sentAt: number;
};

const NOTHING_KEPT: KeptDraft = { text: '', waiting: '', suggestion: '', earlier: null };
const NO_DRAFT: SavedDraft = { ...NOTHING_KEPT, sentMark: '', sentAt: 0 };

const markOf = (text: string) => text && `${text.length}:${hashText(text)}`;

async function readSavedDraft(key: string): Promise<SavedDraft> {
  const saved = parseDraft(await keyValueStore.getItem(key));
  if (Date.now() - (asNumber(saved.savedAt) ?? Infinity) > KEPT_MS) {
    await keyValueStore.removeItem(key);
    return NO_DRAFT;
  }
  return {
    text: asText(saved.text) ?? '',
    waiting: asText(saved.waiting) ?? '',
    suggestion: asText(saved.suggestion) ?? '',
    earlier: readEarlierTry(saved.earlier),
    sentMark: asText(saved.sentMark) ?? '',
    sentAt: asNumber(saved.sentAt) ?? 0,
  };
}

function readEarlierTry(value: unknown): EarlierTry | null {
  const { text, fileIds, id, replyId, chatId } = asRecord(value);
  const ids = { id: asText(id), replyId: asText(replyId) };
  if (!ids.id || !ids.replyId) return null;
  return {
    id: ids.id,
    replyId: ids.replyId,
    text: asText(text) ?? '',
    fileIds: asTexts(fileIds),
    chatId: asText(chatId),
  };
}

function parseDraft(stored: string | null) {
  try {
    return asRecord(JSON.parse(stored ?? '{}'));
  } catch (error) {
    return asRecord(logFailure('load', error));
  }
}

async function changeSavedDraft(place: Place, change: (saved: SavedDraft) => Partial<SavedDraft>) {
  const isOwn = await isOwner(place);
  const saved = isOwn ? await readSavedDraft(keyOf(place)) : NO_DRAFT;
  const draft = { ...saved, ...change(saved) };
  if (!(draft.text + draft.waiting + draft.suggestion + draft.sentMark).trim()) {
    return isOwn ? keyValueStore.removeItem(keyOf(place)) : undefined;
  }
  if (!isOwn) {
    // In this order no draft ever lies under the name of somebody else.
    await keyValueStore.removeItem(DRAFT_KEY);
    await keyValueStore.setItem(OWNER_KEY, place.userId);
  }
  await keyValueStore.setItem(keyOf(place), JSON.stringify({ ...draft, savedAt: Date.now() }));
}

/** What was saved hadn't come yet when the field was left. */
const bothOf = (left: KeptDraft, saved: KeptDraft): KeptDraft => ({
  text: joinTexts(left.text, saved.text),
  waiting: joinTexts(left.waiting, saved.waiting),
  suggestion: left.suggestion || saved.suggestion,
  earlier: left.text ? left.earlier : saved.earlier,
});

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

type Conversation = ReadOnlyStore<{ visit: object; chatId: string | null; isMinted: boolean }>;

/**
 * Keeps what is typed on the device, and brings it back into the chat in which it stood. When the user opens
 * another one, it goes along; what had to wait for another text stays.
 */
export function keepDraftOnDevice(draft: ChatDraftStore, conversation: Conversation): Stop {
  const userId = signedInUserId();
  if (!userId) return () => {};
  let changedAt = 0;

  function readChatId() {
    const { chatId, isMinted } = conversation.snapshot();
    return isMinted ? null : chatId;
  }

  function keepFor(place: Place): Stop {
    const { visit } = conversation.snapshot();
    const atFirst = draft.snapshot();
    const wasFree = !draft.hasText();
    const stops: Stop[] = [];
    let isLeft = false;

    /** Another tab has sent the text that stands here since before. */
    async function isSentElsewhere() {
      const { sentMark, sentAt } = await readSavedDraft(keyOf(place));
      return sentMark !== '' && sentMark === markOf(draft.text()) && sentAt > changedAt;
    }

    const save = () =>
      inTurn('save', async () => {
        if (await isSentElsewhere()) return;
        const { sent } = draft.snapshot();
        const note = sent && { sentMark: markOf(sent.text), sentAt: sent.at };
        await changeSavedDraft(place, () => ({ ...keptOf(draft.snapshot()), ...note }));
      });
    const saveSoon = debounce(save, SAVE_DELAY_MS);

    const dropSentDraft = () =>
      inTurn('load', async () => {
        if ((await isOwner(place)) && (await isSentElsewhere())) draft.handOver().leave();
      });

    // Until the saved draft has been read, a save would put the empty field in its place.
    void loadChatDraft(place).then((saved) => {
      if (isLeft) return;
      draft.restore(saved ?? NO_DRAFT, !wasFree || draft.snapshot() !== atFirst);
      stops.push(
        draft.subscribe(saveSoon),
        // What has been sent must not come back after a restart.
        watchValue(
          [draft],
          () => draft.snapshot().sent,
          () => void save(),
        ),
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
      const isScreenGone = readChatId() === place.chatId;
      if (isScreenGone && wasKept) return saveSoon.flush();
      saveSoon.cancel();
      const left = isScreenGone ? keptOf(draft.snapshot()) : leave();
      void inTurn('save', () => changeSavedDraft(place, (saved) => (wasKept ? left : bothOf(left, saved))));
    };

    function leave() {
      // A new conversation has got its chat: all of the draft belongs there now.
      return visit === conversation.snapshot().visit ? NOTHING_KEPT : draft.leaveChat();
    }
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
