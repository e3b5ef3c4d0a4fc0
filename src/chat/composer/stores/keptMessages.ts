import { hasInsertedPart, rememberPasted } from '@/chat/messages/data/pastedTexts';
import { DAY_MS } from '@/services/calendarDays';
import { asNumber, asRecord, asText, asTexts, isRecord } from '@/services/parse';
import { recordsOfTabs, unclaimedNumber } from '@/services/recordsOfTabs';
import { onUserChange } from '@/services/session/userChange';
import { createTaskQueue } from '@/services/taskQueue';
import { type EarlierTry, isEmptyDraft, type StoredDraft } from '../data/draft';
import { type Belongings, DEFAULT_NEW_CHAT, NO_BELONGINGS } from '../data/nextMessage';
import { dropCopies, restoredBelongings, storedBelongings } from './keptAttachments';

// Stores drafts on the device: unsent messages with their files and settings (`belongings`). If a link's prompt has
// taken over the field, the user's own text is in `waiting`, and its belongings in `later`.

const KEY = 'marrowtide_chat_draft';

const drafts = recordsOfTabs(KEY, {
  // A draft in a chat survives a holiday, and so does a message that couldn't be sent (`earlier`).
  days: ({ chatId, earlier }) => (chatId || earlier ? 30 : 1),
  // Each browser tab has its own draft, stored as "user-1#2".
  separator: '#',
  onExpiry: (saved) => dropCopies(filesOf(readStored(saved))),
});
const enqueue = createTaskQueue();

/** Runs saves and loads one after another, so that a slow save can't overwrite a later one. Never throws. */
export const runQueued = <Result>(what: 'save' | 'load', task: () => Promise<Result>) =>
  enqueue(task).catch((error) => {
    console.warn(`[DraftChat] Failed to ${what} draft:`, error);
    return null;
  });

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

/** Earlier versions stored only the text. */
const readBelongings = (value: unknown): Belongings =>
  isRecord(value) ? { ...NO_BELONGINGS, ...value } : NO_BELONGINGS;

const readStored = (saved: Record<string, unknown>): StoredDraft => ({
  text: asText(saved.text) ?? '',
  waiting: asText(saved.waiting) ?? '',
  suggestion: asText(saved.suggestion) ?? '',
  earlier: readEarlierTry(saved.earlier),
  belongings: readBelongings(saved.belongings),
  later: readBelongings(saved.later),
  newChat: isRecord(saved.newChat) ? { ...DEFAULT_NEW_CHAT, ...saved.newChat } : DEFAULT_NEW_CHAT,
});

const wordsOf = ({ text, waiting }: StoredDraft) => text + waiting;
export const filesOf = ({ belongings, later }: StoredDraft) => [
  ...belongings.attachments,
  ...later.attachments,
];

type DraftRecord = ReturnType<typeof recordOf>;

/** Returns the record of this tab's draft, or a spare record: any tab without a draft may take that over. */
export const recordOf = (userId: string, spareNumber?: number) => drafts.at(userId, userId, spareNumber);

/** Until the record is released, no tab takes it over, not even this one. */
export function reserveSpareRecord(userId: string) {
  const number = unclaimedNumber();
  const reservation = drafts.reserve(number);
  return { spareRecord: recordOf(userId, number), releaseSpareRecord: async () => (await reservation)?.() };
}

/** Returns the files of the draft that this replaces. */
export async function storeMessage(
  record: DraftRecord,
  message: StoredDraft,
  chatId: string | null,
  changedAt: number,
) {
  // If the draft on screen has expired, reading it would delete its files.
  await record.renew();
  const before = await record.read();
  const stored = {
    ...message,
    chatId,
    savedAt: changedAt,
    isTyped: !hasInsertedPart(wordsOf(message)),
    belongings: storedBelongings(message.belongings),
    later: storedBelongings(message.later),
  };
  if (isEmptyDraft(stored)) await record.remove();
  else if (!(await record.write(stored))) throw new Error('It couldn’t be stored.');
  return before ? filesOf(readStored(before)) : [];
}

/** Returns false if the device is full. */
export async function moveToSpareRecord(ownRecord: DraftRecord, spareRecord: DraftRecord) {
  const message = await ownRecord.read();
  if (message && !(await spareRecord.write(message))) return false;
  await ownRecord.remove();
  return true;
}

/**
 * A draft moves with the user to the next chat. After a day without a change it stays in its chat, as they may have
 * forgotten it.
 */
export const staysInChat = (chatId: unknown, changedAt: number | null) =>
  Boolean(chatId) && changedAt !== null && Date.now() - changedAt >= DAY_MS;

/**
 * After a restart or sign-in, the first draft only returns in its own chat or in a new conversation. Later, the draft
 * moves with the user to any chat.
 */
let hasLoaded = false;
onUserChange(() => {
  hasLoaded = false;
});

/** If the tab has no draft and the composer is empty, takes over a closed tab's draft or a spare one. */
export async function loadMessage(
  userId: string,
  isComposerEmpty: boolean,
  openChat: () => string | null,
): Promise<(StoredDraft & { changedAt: number }) | null> {
  const staysInItsChat = ({ chatId, savedAt }: Record<string, unknown>) =>
    staysInChat(chatId, asNumber(savedAt));
  /** A new conversation also gets the draft of another chat, for a day after its last change. */
  const mayReturnHere = (saved: Record<string, unknown>) =>
    openChat() === saved.chatId || (!openChat() && !staysInItsChat(saved));
  const ownRecord = recordOf(userId);
  let found = await ownRecord.read();
  // A draft that belongs to another chat moves to a spare record.
  const movesWithUser = found && hasLoaded && !staysInItsChat(found);
  const belongsElsewhere = found && !movesWithUser && !mayReturnHere(found);
  hasLoaded = true;
  if (belongsElsewhere && (await moveToSpareRecord(ownRecord, recordOf(userId, unclaimedNumber()))))
    found = null;
  if (isComposerEmpty) found ??= await ownRecord.takeOver((left) => (mayReturnHere(left) ? left : null));
  if (!found) return null;
  const message = readStored(found);
  // Pasted text stays marked as such, because somebody else may have written it.
  if (found.isTyped !== true) rememberPasted(wordsOf(message));
  return {
    ...message,
    // Moving to another chat counts as a change.
    changedAt: (found.chatId === openChat() && asNumber(found.savedAt)) || Date.now(),
    belongings: await restoredBelongings(message.belongings),
    later: await restoredBelongings(message.later),
  };
}
