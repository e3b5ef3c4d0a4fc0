import { hasComeAtOnce, notePasted } from '@/chat/messages/data/pastedTexts';
import { DAY_MS } from '@/services/calendarDays';
import { asNumber, asRecord, asText, asTexts, isRecord } from '@/services/parse';
import { numberBeside, recordsOfTabs } from '@/services/recordsOfTabs';
import { onUserChange } from '@/services/session/userChange';
import { createTaskQueue } from '@/services/taskQueue';
import type { EarlierTry } from '../data/draft';
import { type Belongings, isNothing, type KeptMessage, NO_BELONGINGS, PLAIN_CHAT } from '../data/nextMessage';
import { broughtBelongings, dropCopies, storedBelongings } from './keptAttachments';

// What the device has of messages that are about to be sent.

const KEY = 'marrowtide_chat_draft';

const kept = recordsOfTabs(KEY, {
  // An answer that was begun in a chat waits there over a weekend, and over a holiday.
  days: ({ chatId }) => (chatId ? 30 : 1),
  mark: '#',
  onDrop: (saved) => dropCopies(filesOf(readKept(saved))),
});
const enqueue = createTaskQueue();

/** One after the other, so that a slow save can't land behind the one that followed it. Never fails. */
export const inTurn = <Result>(what: 'save' | 'load', task: () => Promise<Result>) =>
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

/** Earlier versions kept words alone. */
const readBelongings = (value: unknown): Belongings =>
  isRecord(value) ? { ...NO_BELONGINGS, ...value } : NO_BELONGINGS;

const readKept = (saved: Record<string, unknown>): KeptMessage => ({
  text: asText(saved.text) ?? '',
  waiting: asText(saved.waiting) ?? '',
  suggestion: asText(saved.suggestion) ?? '',
  earlier: readEarlierTry(saved.earlier),
  belongings: readBelongings(saved.belongings),
  later: readBelongings(saved.later),
  newChat: isRecord(saved.newChat) ? { ...PLAIN_CHAT, ...saved.newChat } : PLAIN_CHAT,
});

const wordsOf = ({ text, waiting }: KeptMessage) => text + waiting;
export const filesOf = ({ belongings, later }: KeptMessage) => [
  ...belongings.attachments,
  ...later.attachments,
];

type Place = ReturnType<typeof placeOf>;

/** A tab has one message. What can't be it lies `beside` it, under a number of its own, as a closed tab leaves it. */
export const placeOf = (userId: string, beside?: number) => kept.at(userId, userId, beside);

/** A place beside the tab's own, which is this screen's until it lets go. */
export function holdPlaceBeside(userId: string) {
  const number = numberBeside();
  const holding = kept.hold(number);
  return { beside: placeOf(userId, number), letGo: async () => (await holding)?.() };
}

/** With the chat in which it stands. Gives the files of what was there before. */
export async function storeMessage(
  place: Place,
  message: KeptMessage,
  chatId: string | null,
  changedAt: number,
) {
  const before = await place.read();
  const stored = {
    ...message,
    chatId,
    savedAt: changedAt,
    isTyped: !hasComeAtOnce(wordsOf(message)),
    belongings: storedBelongings(message.belongings),
    later: storedBelongings(message.later),
  };
  if (isNothing(stored)) await place.remove();
  else if (!(await place.write(stored))) throw new Error('It couldn’t be stored.');
  return before ? filesOf(readKept(before)) : [];
}

/** False where the device is full. */
export async function layBeside(own: Place, beside: Place) {
  const message = await own.read();
  if (message && !(await beside.write(message))) return false;
  await own.remove();
  return true;
}

/**
 * A half-written message moves with its user to the chat that is opened next. After a day in one chat without a change it
 * stays there, since the user may have forgotten it and would send it together with new words for another chat.
 */
export const staysInChat = (chatId: unknown, changedAt: number | null) =>
  Boolean(chatId) && changedAt !== null && Date.now() - changedAt >= DAY_MS;

/** What this tab has had since the start, or the sign-in, goes along with its user into any chat. */
let hasBegun = false;
onUserChange(() => {
  hasBegun = false;
});

/**
 * What this tab has, or, in a field that `isFree`, what a closed one has left. What was written before the start comes
 * back in its own chat, or for a day where none is open.
 */
export async function loadMessage(
  userId: string,
  isFree: boolean,
  openChat: () => string | null,
): Promise<(KeptMessage & { changedAt: number }) | null> {
  const stays = ({ chatId, savedAt }: Record<string, unknown>) => staysInChat(chatId, asNumber(savedAt));
  /** Null for what belongs to another chat. */
  const choose = (saved: Record<string, unknown>) =>
    openChat() === saved.chatId || (!openChat() && !stays(saved)) ? saved : null;
  const own = placeOf(userId);
  let found = await own.read();
  const isForLater = found && (!hasBegun || stays(found)) && !choose(found);
  hasBegun = true;
  if (isForLater && (await layBeside(own, placeOf(userId, numberBeside())))) found = null;
  if (isFree) found ??= await own.takeOver(choose);
  if (!found) return null;
  const message = readKept(found);
  if (found.isTyped !== true) notePasted(wordsOf(message));
  return {
    ...message,
    // Moving to another chat counts as a change.
    changedAt: (found.chatId === openChat() && asNumber(found.savedAt)) || Date.now(),
    belongings: await broughtBelongings(message.belongings),
    later: await broughtBelongings(message.later),
  };
}
