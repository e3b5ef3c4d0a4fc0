import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { isOnWeb } from '@/attachments/data/webFiles';
import type { ArmedSkill, ChosenRecipe, NewChat } from '@/chat/composer/data/nextMessage';
import { fetchMessagePage, type MessageRow } from '@/chat/data/chatDetail';
import { userMessageText } from '@/chat/messages/data/userMessageText';
import type { HarnessPreset } from '@/models/data/harnessPresets';
import { withFileAddresses } from '@/recipes/data/recipeMessageMetadata';
import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { deleteFile, keepFile, writeCacheFile } from '@/services/device/files/localFiles';
import { tryLock } from '@/services/device/storage/exclusive';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asText, isRecord, parseJson } from '@/services/parse';
import { withRequestDeadline } from '@/services/requests';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { createTaskQueue } from '@/services/taskQueue';
import { reportUnsentWork } from '@/services/unsentWork';
import type { VoiceTurnRequest } from '@/turns/data/voiceTurn';

/** The reply that asked questions before a plan, and its content once they are answered. */
export type AnsweredInterview = { messageId: string; content: string };

/** A message that the service doesn't have yet. It survives a restart of the app. */
export type OutgoingMessage = {
  /**
   * These ids stay the same when the message is sent again, so that the service stores it only once. Only a cancelled
   * message (`isCancelled`) gets new ones.
   */
  id: string;
  replyId: string;
  /** "agent" for agent mode, in which another part of the service answers. */
  kind: 'harness' | 'agent';
  createdAt: number;
  chatId: string | null;
  isNewChat: boolean;
  /** The message's text, including a recipe's prompt. */
  text: string;
  /** What the composer shows if the message returns there. */
  typed: string;
  /** False if the text contains something pasted. Undefined if that is unknown, as when a message is sent again. */
  isTyped?: boolean;
  recipe: ChosenRecipe | null;
  attachments: PendingAttachment[];
  /** Copies of the attachments, in the same order. A picked file may no longer exist after a restart. */
  copies: string[];
  /** Files that the service already has, including uploaded attachments. */
  files: MessageAttachment[];
  isUploaded: boolean;
  preset?: HarnessPreset | null;
  skills: ArmedSkill[];
  /** The user's choices for a chat that is created for this message. */
  newChat?: NewChat;
  interview?: AnsweredInterview;
  /** For an agent's message: the id of the user's previous message, which may have the same text. */
  follows?: string;
  /** Set for a message that was written during this run, which may still accept it. */
  runId?: string;
  /** Set for a task that was ordered by voice (`voice/tasks/orders`), with what was said before it. */
  order?: Pick<VoiceTurnRequest, 'conversation' | 'context'>;
  /** "sending": the app sends it by itself, now or later. "unsent": only the user can send it again. */
  status: 'sending' | 'unsent';
  /**
   * Whether the user has stopped it. It needs new ids if it is sent again, as the service won't answer the old ones.
   */
  isCancelled?: boolean;
  /** Whether the message was loaded from the device, as after a restart. */
  isRestored?: boolean;
  /** Whether the user wants to see the unsent message. Without a chat, it then returns even to a composer in use. */
  isWanted?: boolean;
  /** Tells the user why the message is unsent. */
  failure?: string;
};

const messages = createStore<OutgoingMessage[]>([]);
export const outbox: ReadOnlyStore<OutgoingMessage[]> = messages;
messages.subscribe(() =>
  // Warns the user before signing out, or before closing the page while messages are being sent.
  reportUnsentWork(
    'outbox',
    messages.snapshot().map(({ status }) => ({
      kind: 'message',
      owner: signedInUserId(),
      state: status === 'unsent' ? 'waiting' : 'sending',
    })),
  ),
);

export const findOutgoing = (id?: string) => messages.snapshot().find((one) => one.id === id);

/** After an interruption, the user decides about older messages. */
const MAX_ORDER_AGE_MS = 60 * 60_000;
const MAX_MESSAGE_AGE_MS = 3 * 60 * 60_000;
export const isRecentEnoughToSend = ({ createdAt, order }: OutgoingMessage) =>
  Date.now() - createdAt < (order ? MAX_ORDER_AGE_MS : MAX_MESSAGE_AGE_MS);

const PREFIX = 'marrowtide_outgoing_message';
const keyOf = (owner: string | null, id: string) => `${PREFIX}:${owner}:${id}`;

/** The locks that stop other tabs from sending a message, by storage key. */
const locks = new Map<string, () => void>();
const enqueue = createTaskQueue();

const enqueueWrite = (task: () => Promise<unknown>) =>
  void enqueue(task).catch((error) => console.warn('[Outbox] Failed to write:', error));

function save(message: OutgoingMessage) {
  const key = keyOf(signedInUserId(), message.id);
  enqueueWrite(() => keyValueStore.setItem(key, JSON.stringify(message)));
}

/** Call this before doing anything else with the message. */
export function addOutgoing(message: OutgoingMessage) {
  messages.set((all) => [...all.filter(({ id }) => id !== message.id), message]);
  save(message);
  const key = keyOf(signedInUserId(), message.id);
  enqueueWrite(async () => {
    const release = locks.has(key) ? null : await tryLock(key);
    if (release) locks.set(key, release);
    await copyAttachments(message);
  });
}

async function copyAttachments({ id, attachments, copies }: OutgoingMessage) {
  if (copies.length > 0) return;
  const newCopies: string[] = [];
  for (const [index, file] of attachments.entries()) {
    const { uri, mimeType } = file;
    // A file on the web needs no copy. The empty text keeps the positions of the others.
    if (isOnWeb(file)) {
      newCopies.push('');
      continue;
    }
    const copy = await writeCacheFile({ name: `${id}-${index}`, mimeType }, { copyOf: uri });
    newCopies.push(await keepFile(copy.uri, `outgoing/${id}/${index}`));
  }
  if (findOutgoing(id)) changeOutgoing(id, { copies: newCopies });
  else await deleteCopies(newCopies);
}

const deleteCopies = (copies: string[]) => Promise.all(copies.filter(Boolean).map(deleteFile));

export function changeOutgoing(id: string, changes: Partial<Omit<OutgoingMessage, 'id'>>) {
  const message = findOutgoing(id);
  if (!message) return;
  const changed = { ...message, ...changes };
  messages.set((all) => all.map((one) => (one === message ? changed : one)));
  save(changed);
}

export const markUnsent = (id: string, changes: Pick<OutgoingMessage, 'failure' | 'isCancelled'> = {}) =>
  changeOutgoing(id, { ...changes, status: 'unsent' });

/** Call this when the service has the message, or when the app should no longer send it. */
export function forgetOutgoing(id: string) {
  const message = findOutgoing(id);
  if (!message) return;
  messages.set((all) => all.filter((one) => one !== message));
  const key = keyOf(signedInUserId(), id);
  enqueueWrite(async () => {
    await keyValueStore.removeItem(key);
    releaseLock(key);
    await deleteCopies(message.copies);
  });
}

function releaseLock(key: string) {
  locks.get(key)?.();
  locks.delete(key);
}

/** Returns the ids of interrupted messages that the user has to send again. */
export async function loadOutbox() {
  const interrupted: string[] = [];
  const owner = signedInUserId();
  const prefix = keyOf(owner, '');
  const keys = (await keyValueStore.getAllKeys()).filter((key) => key.startsWith(prefix));
  for (const key of keys) {
    // The message is already loaded, or is being deleted.
    if (findOutgoing(key.slice(prefix.length)) || locks.has(key)) continue;
    const release = await tryLock(key);
    // Another tab has the message.
    if (!release) continue;
    const stored = readStored(await keyValueStore.getItem(key));
    const message = stored && (await restore(stored));
    if (!message || owner !== signedInUserId()) {
      release();
      continue;
    }
    locks.set(key, release);
    // The device lists its keys in any order.
    messages.set((all) => [...all, message].sort((one, other) => one.createdAt - other.createdAt));
    const needsUser = stored.status === 'sending' && message.status === 'unsent';
    if (needsUser) interrupted.push(message.id);
  }
  return interrupted;
}

/**
 * Whether the service has the message's chat and files, and would recognize the repeated message by its id. It gives
 * agents' messages new ids.
 */
const isSafeToRepeat = ({ status, kind, chatId, isNewChat, isCancelled, ...message }: OutgoingMessage) =>
  status === 'sending' &&
  kind === 'harness' &&
  chatId !== null &&
  !isNewChat &&
  !isCancelled &&
  (message.isUploaded || message.attachments.length === 0);

function readStored(stored: string | null) {
  const value = parseJson(stored);
  return isRecord(value) && asText(value.id) && Array.isArray(value.copies)
    ? (value as OutgoingMessage)
    : null;
}

async function restore(message: OutgoingMessage): Promise<OutgoingMessage> {
  const attachments = message.attachments.map(async (attachment, index) => {
    const { name, mimeType, uri } = attachment;
    if (isOnWeb(attachment)) return [attachment];
    // In one folder, files with the same name would replace each other.
    const copyTarget = { name, mimeType, folder: `${message.id}-${index}` };
    const file = await writeCacheFile(copyTarget, { copyOf: message.copies[index] ?? uri });
    return [{ ...attachment, uri: file.uri }];
  });
  // A file that no longer exists is left out.
  const restored = (await Promise.all(attachments.map((one) => one.catch(() => [])))).flat();
  const addressOf = (fileId: string) => restored.find(({ id }) => id === fileId)?.uri;
  const recipe = withFileAddresses(message.recipe, message.attachments, addressOf);
  // A run may still accept a message that was written for it.
  const isSentWithoutUser = message.runId || isSafeToRepeat(message);
  const status = isRecentEnoughToSend(message) && isSentWithoutUser ? 'sending' : 'unsent';
  const skills = message.skills ?? [];
  return { ...message, attachments: restored, recipe, skills, status, isRestored: true };
}

onUserChange(() => {
  messages.set([]);
  for (const key of locks.keys()) releaseLock(key);
});

/** The service gives an agent's message a new id, so its text is compared. */
export function isMessageStored(rows: MessageRow[], { id, kind, text, follows }: OutgoingMessage) {
  if (kind === 'harness') return rows.some((row) => row.id === id);
  const last = rows.findLast(({ role }) => role === 'user');
  return last !== undefined && last.id !== follows && userMessageText(last.content) === text.trim();
}

/** Undefined if the service can't be reached. */
export async function checkDelivery(message: OutgoingMessage): Promise<boolean | undefined> {
  const { chatId } = message;
  if (!chatId) return false;
  const read = (signal: AbortSignal) => fetchMessagePage(chatId, null, signal);
  return withRequestDeadline(read, 8000).then(
    (page) => isMessageStored(page.messages, message),
    () => undefined,
  );
}

export const wasDelivered = async (message: OutgoingMessage) => (await checkDelivery(message)) === true;
