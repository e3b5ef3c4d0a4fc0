import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asNumber, asRecord, asText, asTexts, isRecord, parseJson } from '@/services/parse';
import { recordsOfTabs } from '@/services/recordsOfTabs';
import { createTaskQueue } from '@/services/taskQueue';
import type { EarlierTry } from '../data/draft';
import { type Belongings, isNothing, type KeptMessage, NO_BELONGINGS, PLAIN_CHAT } from '../data/nextMessage';
import { broughtBelongings, dropCopies, storedBelongings } from './keptAttachments';

// What the device has of messages that are about to be sent.

const DAY_MS = 86_400_000;
const KEY = 'marrowtide_chat_draft';
/** The first version had one place for the new conversations of all users, and noted apart who had written there. */
const OWNER_KEY = 'marrowtide_chat_draft_owner';

const kept = recordsOfTabs(KEY, { days: 1, onDrop: (saved) => dropCopies(filesOf(readKept(saved))) });
const enqueue = createTaskQueue();

/** One after the other, so that a slow save can't land behind the one that followed it. Never fails. */
export const inTurn = <Result>(what: 'save' | 'load' | 'clear', task: () => Promise<Result>) =>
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

export const filesOf = ({ belongings, later }: KeptMessage) => [
  ...belongings.attachments,
  ...later.attachments,
];

/** Gives the files of what was there before. */
export async function storeMessage(userId: string, message: KeptMessage, chatId: string | null) {
  const record = kept.at(userId, userId);
  const before = await record.read();
  const stored = {
    ...message,
    chatId,
    belongings: storedBelongings(message.belongings),
    later: storedBelongings(message.later),
  };
  if (isNothing(stored)) await record.remove();
  else if (!(await record.write(stored))) throw new Error('It couldn’t be stored.');
  return before ? filesOf(readKept(before)) : [];
}

/** Its time begins anew. */
export const renewMessage = (userId: string) => kept.at(userId, userId).renew();

/** The first version had one place for all users, and noted apart who had written there; later ones had one a chat. */
async function takeFormer(userId: string) {
  for (const id of await kept.ids()) {
    const record = kept.at(id, userId);
    const found = id.startsWith(`${userId}:`) && ((await record.read()) ?? (await record.takeOver()));
    if (found) return record.remove().then(() => found);
  }
  if ((await keyValueStore.getItem(OWNER_KEY)) !== userId) return null;
  const saved = asRecord(parseJson(await keyValueStore.getItem(KEY)));
  await keyValueStore.removeItem(KEY);
  return Date.now() - (asNumber(saved.savedAt) ?? Infinity) > DAY_MS ? null : saved;
}

async function takeOver(userId: string, openChat: () => string | null) {
  const record = kept.at(userId, userId);
  const left = await record.takeOver(({ chatId }) => !openChat() || openChat() === chatId);
  if (left) return left;
  const former = await takeFormer(userId);
  if (former) await record.write(former);
  return former;
}

/** What this tab has. A field that `isFree` takes over what a closed one has left. */
export async function loadMessage(
  userId: string,
  isFree: boolean,
  openChat: () => string | null,
): Promise<KeptMessage | null> {
  const found = (await kept.at(userId, userId).read()) ?? (isFree ? await takeOver(userId, openChat) : null);
  if (!found) return null;
  const message = readKept(found);
  return {
    ...message,
    belongings: await broughtBelongings(message.belongings),
    later: await broughtBelongings(message.later),
  };
}
