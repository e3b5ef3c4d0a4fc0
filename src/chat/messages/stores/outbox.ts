import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { isOnWeb } from '@/attachments/data/webFiles';
import type { ArmedSkill, NewChat, WaitingRecipe } from '@/chat/composer/data/nextMessage';
import { fetchMessagePage, type MessageRow } from '@/chat/data/chatDetail';
import { userMessageText } from '@/chat/messages/data/userMessageText';
import type { HarnessPreset } from '@/models/data/harnessPresets';
import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { deleteFile, keepFile, writeCacheFile } from '@/services/device/files/localFiles';
import { takeExclusively } from '@/services/device/storage/exclusive';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asText, isRecord, parseJson } from '@/services/parse';
import { withRequestDeadline } from '@/services/requests';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { createTaskQueue } from '@/services/taskQueue';
import { tellUnsent } from '@/services/unsentWork';
import type { VoiceTurnRequest } from '@/turns/data/voiceTurn';

/** The reply that asks, and how it reads once it is answered. */
export type AnsweredInterview = { messageId: string; content: string };

/**
 * A message from the send button on until the service has it. Until then the app owns it: it outlives the
 * chat's being left, a failure, and the app itself.
 */
export type OutgoingMessage = {
  /** However often it is sent, it has the same ids: the service then keeps it once. */
  id: string;
  replyId: string;
  kind: 'harness' | 'agent';
  createdAt: number;
  /** Null until it has one. */
  chatId: string | null;
  /** The service knows no such chat: it is made for this message. */
  isNewChat: boolean;
  /** All that is sent, with a recipe's prompt. */
  text: string;
  /** What stood in the composer. */
  typed: string;
  recipe: WaitingRecipe | null;
  attachments: PendingAttachment[];
  /** Where the device keeps a copy of each of them: a picked file may be gone with the app. */
  copies: string[];
  /** On the service already; the attachments are among them once they are uploaded. */
  files: MessageAttachment[];
  isUploaded: boolean;
  /** The kind of work that was chosen for it. */
  preset?: HarnessPreset | null;
  skills: ArmedSkill[];
  /** What was chosen for its chat, if that is made for it. */
  newChat?: NewChat;
  /** The questions before a plan that it answers: while it waits here, nothing else does. */
  interview?: AnsweredInterview;
  /** An agent's: the user's message before it, which may say the same. */
  follows?: string;
  /** Written while this run worked, for it to take in. */
  runId?: string;
  /** Accepted by the voice (`voice/tasks/orders`), with what was said before it. Nobody has to press anything for it. */
  order?: Pick<VoiceTurnRequest, 'conversation' | 'context'>;
  /** "sending" while a request works for it, "unsent" when only the user can send it again. */
  status: 'sending' | 'unsent';
  /** The service was told not to answer it, so another try needs other ids. */
  isCancelled?: boolean;
  /** It comes from before the app's start. */
  isRestored?: boolean;
  /** Why it is unsent, for the user. */
  failure?: string;
};

const messages = createStore<OutgoingMessage[]>([]);
export const outbox: ReadOnlyStore<OutgoingMessage[]> = messages;
messages.subscribe(() =>
  tellUnsent(
    'outbox',
    messages.snapshot().map(({ status }) => ({
      kind: 'message',
      owner: signedInUserId(),
      state: status === 'unsent' ? 'waiting' : 'sending',
    })),
  ),
);

export const findOutgoing = (id?: string) => messages.snapshot().find((one) => one.id === id);

/** What was ordered or sent earlier than that, and cut off with the app or the line, its user decides on anew. */
const ORDER_LIFE_MS = 60 * 60_000;
const MESSAGE_LIFE_MS = 3 * 60 * 60_000;
export const isFresh = ({ createdAt, order }: OutgoingMessage) =>
  Date.now() - createdAt < (order ? ORDER_LIFE_MS : MESSAGE_LIFE_MS);

const PREFIX = 'marrowtide_outgoing_message';
const keyOf = (owner: string | null, id: string) => `${PREFIX}:${owner}:${id}`;

/** By key: the app's other tabs leave these to this one. */
const charges = new Map<string, () => void>();
const inOrder = createTaskQueue();

const store = (task: () => Promise<unknown>) =>
  void inOrder(task).catch((error) => console.warn('[Outbox] Failed to write:', error));

function save(message: OutgoingMessage) {
  const key = keyOf(signedInUserId(), message.id);
  store(() => keyValueStore.setItem(key, JSON.stringify(message)));
}

/** To be called before anything is done for the message. */
export function noteOutgoing(message: OutgoingMessage) {
  messages.set((all) => [...all.filter(({ id }) => id !== message.id), message]);
  save(message);
  const key = keyOf(signedInUserId(), message.id);
  store(async () => {
    const release = charges.has(key) ? null : await takeExclusively(key);
    if (release) charges.set(key, release);
    await keepCopies(message);
  });
}

async function keepCopies({ id, attachments, copies }: OutgoingMessage) {
  if (copies.length > 0) return;
  const made: string[] = [];
  for (const [place, file] of attachments.entries()) {
    const { uri, mimeType } = file;
    // What lies on the web can be fetched again.
    if (isOnWeb(file)) {
      made.push('');
      continue;
    }
    const copy = await writeCacheFile({ name: `${id}-${place}`, mimeType }, { copyOf: uri });
    made.push(await keepFile(copy.uri, `outgoing/${id}/${place}`));
  }
  if (findOutgoing(id)) changeOutgoing(id, { copies: made });
  else await deleteCopies(made);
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

/** The service has it, or the user has taken it back. */
export function forgetOutgoing(id: string) {
  const message = findOutgoing(id);
  if (!message) return;
  messages.set((all) => all.filter((one) => one !== message));
  const key = keyOf(signedInUserId(), id);
  store(async () => {
    await keyValueStore.removeItem(key);
    letGo(key);
    await deleteCopies(message.copies);
  });
}

function letGo(key: string) {
  charges.get(key)?.();
  charges.delete(key);
}

/**
 * Brings back what an app that has ended was about to send. Gives the ids of those that were on their way, and now wait
 * for their user.
 */
export async function loadOutbox() {
  const cutOff: string[] = [];
  const owner = signedInUserId();
  const prefix = keyOf(owner, '');
  const keys = (await keyValueStore.getAllKeys()).filter((key) => key.startsWith(prefix));
  for (const key of keys) {
    if (findOutgoing(key.slice(prefix.length)) || charges.has(key)) continue;
    const release = await takeExclusively(key);
    if (!release) continue;
    const stored = readStored(await keyValueStore.getItem(key));
    const message = stored && (await restore(stored));
    if (!message || owner !== signedInUserId()) {
      release();
      continue;
    }
    charges.set(key, release);
    messages.set((all) => [...all, message]);
    if (stored.status === 'sending' && message.status === 'unsent') cutOff.push(message.id);
  }
  return cutOff;
}

/** It goes on by itself. What has files that were still to go up, or no chat yet, is for its user to send. */
const isOnItsWay = ({ status, kind, chatId, isNewChat, isCancelled, ...message }: OutgoingMessage) =>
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
  const attachments = message.attachments.map(async (attachment, place) => {
    const { name, mimeType, uri } = attachment;
    if (isOnWeb(attachment)) return [attachment];
    // Two of one name would take each other's place.
    const own = { name, mimeType, folder: `${message.id}-${place}` };
    const file = await writeCacheFile(own, { copyOf: message.copies[place] ?? uri });
    return [{ ...attachment, uri: file.uri }];
  });
  const found = await Promise.all(attachments.map((one) => one.catch(() => [])));
  // What waits for a run may still be taken in by it.
  const goesOn = message.runId || (message.order && message.chatId) || isOnItsWay(message);
  const status = isFresh(message) && goesOn ? 'sending' : 'unsent';
  const skills = message.skills ?? [];
  return { ...message, attachments: found.flat(), skills, status, isRestored: true };
}

onUserChange(() => {
  messages.set([]);
  for (const key of charges.keys()) letGo(key);
});

/** Whether the service has stored it. An agent's messages get their ids there, and are known by their words. */
export function isAmong(rows: MessageRow[], { id, kind, text, follows }: OutgoingMessage) {
  if (kind === 'harness') return rows.some((row) => row.id === id);
  const last = rows.findLast(({ role }) => role === 'user');
  return last !== undefined && last.id !== follows && userMessageText(last.content) === text.trim();
}

/** Asks the service for it. Undefined when nobody could be asked. */
export async function askForArrival(message: OutgoingMessage): Promise<boolean | undefined> {
  const { chatId } = message;
  if (!chatId) return false;
  const read = (signal: AbortSignal) => fetchMessagePage(chatId, null, signal);
  return withRequestDeadline(read, 8000).then(
    (page) => isAmong(page.messages, message),
    () => undefined,
  );
}

/** Offline nobody knows, and it counts as missing. */
export const hasArrived = async (message: OutgoingMessage) => (await askForArrival(message)) === true;
