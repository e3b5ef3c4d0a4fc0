import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { isSame } from '@/services/mergeChange';
import { asNumber, asRecord, asText, asTexts, isRecord, parseJson } from '@/services/parse';
import { numberTabs } from '@/services/tabNumber';
import { createTaskQueue } from '@/services/taskQueue';
import type { EarlierTry } from '../data/draft';
import {
  type Belongings,
  beside,
  hasMessage,
  isNothing,
  type KeptMessage,
  leftBehind,
  NO_BELONGINGS,
  NOTHING_KEPT,
  withNextMessage,
  without,
} from '../data/nextMessage';
import { broughtBelongings, dropCopies } from './keptAttachments';

// What the device has of messages that are about to be sent.

const KEY = 'marrowtide_chat_draft';
/** Earlier versions had one place for the new conversations of all users, and noted apart who had written there. */
const OWNER_KEY = 'marrowtide_chat_draft_owner';
export const KEPT_MS = 24 * 60 * 60_000;

const tabs = numberTabs(KEY, { isGivenOnce: true });
const enqueue = createTaskQueue();

/** One after the other, so that a slow save can't land behind the one that followed it. Never fails. */
export const inTurn = <Result>(what: 'save' | 'load' | 'clear', task: () => Promise<Result>) =>
  enqueue(task).catch((error) => {
    console.warn(`[DraftChat] Failed to ${what} draft:`, error);
    return null;
  });

/** Each chat has a place of its own. The conversations of a user that have no chat yet share one. */
export type Place = { userId: string; chatId: string | null };

/** Without the number of the tab, which the first doesn't write. */
const keyOf = ({ userId, chatId }: Place) => `${KEY}:${userId}${chatId ? `:${chatId}` : ''}`;
const keyOfTab = (place: Place, tab: number) => keyOf(place) + (tab > 0 ? `#${tab}` : '');
export const ownKeyOf = async (place: Place) => keyOfTab(place, await tabs.own());

const isOld = (savedAt: unknown) => Date.now() - (asNumber(savedAt) ?? Infinity) > KEPT_MS;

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
  newChat: isRecord(saved.newChat) ? { ...NOTHING_KEPT.newChat, ...saved.newChat } : NOTHING_KEPT.newChat,
});

export const filesOf = ({ belongings, later }: KeptMessage) => [
  ...belongings.attachments,
  ...later.attachments,
];

const readAt = async (key: string) => asRecord(parseJson(await keyValueStore.getItem(key)));

async function dropOldAt(key: string) {
  const saved = await readAt(key);
  if (!isOld(saved.savedAt)) return;
  await keyValueStore.removeItem(key);
  await dropCopies(filesOf(readKept(saved)));
}

/** However old it is: what is on screen doesn't age. */
export async function readMessageAt(key: string, userId: string): Promise<KeptMessage | null> {
  const saved = await readAt(key);
  const owner = asText(saved.owner) ?? (key === KEY ? await keyValueStore.getItem(OWNER_KEY) : userId);
  return owner === userId ? withNextMessage(readKept(saved)) : null;
}

export const writeMessageAt = (key: string, kept: KeptMessage) =>
  isNothing(kept)
    ? keyValueStore.removeItem(key)
    : keyValueStore.setItem(key, JSON.stringify({ ...kept, savedAt: Date.now() }));

async function renewAt(key: string) {
  const saved = parseJson(await keyValueStore.getItem(key));
  if (isRecord(saved)) await keyValueStore.setItem(key, JSON.stringify({ ...saved, savedAt: Date.now() }));
}

/** Its time begins anew. */
export const renewMessage = async (place: Place) => renewAt(await ownKeyOf(place));

const tabOf = (key: string) => Number(key.split('#')[1] ?? 0);

const namesOf = (place: Place) => (place.chatId ? [keyOf(place)] : [keyOf(place), KEY]);
const isIn = (place: Place) => (key: string) => namesOf(place).includes(key.split('#')[0] ?? '');

/** A message that another tab has left. That tab may come back to it, unless it was changed here. */
export type Loan = { key: string; left: KeptMessage; userId: string };

/** Does it while its tab isn't there, and has changed nothing since. Null otherwise. */
const whileSame = <Result>({ key, left, userId }: Loan, task: () => Promise<Result>) =>
  tabs.inPlaceOf(tabOf(key), async () => (isSame(await readMessageAt(key, userId), left) ? task() : null));

export const borrowed = {
  renew: ({ key }: Loan) => tabs.inPlaceOf(tabOf(key), () => renewAt(key)),
  /** It is part of what this tab has in the place; in another one, what had to wait stays. Gives the files it had. */
  take: (loan: Loan, place: Place) =>
    whileSame(loan, async () => {
      const stays = isIn(place)(loan.key) ? NOTHING_KEPT : leftBehind(loan.left);
      await writeMessageAt(loan.key, stays);
      return without(filesOf(loan.left), filesOf(stays));
    }),
  /** Its tab is back, or was, or another one has taken it. */
  isGone: async (loan: Loan) => !(await whileSame(loan, async () => true)),
};

/** Calls back once it may take over what closed tabs have left, if it might not from the start. */
export async function onOthersBack(listener: () => void) {
  const time = await tabs.othersComeBackIn();
  if (time > 0) setTimeout(listener, time);
}

/**
 * What this tab of the app has kept, with what closed ones have left, and the keys of that. `shown` is given where the
 * field's message comes from this place: from what the tab has there itself, or from these keys.
 */
export async function loadMessage(place: Place, shown?: ReadonlySet<string>) {
  const own = await tabs.own();
  const ownKey = keyOfTab(place, own);
  await dropOldAt(ownKey);
  await renewMessage(place);
  let found = await readMessageAt(ownKey, place.userId);
  const left = new Map<string, KeptMessage>();
  const areOthersExpected = (await tabs.othersComeBackIn()) > 0;
  for (const key of await keyValueStore.getAllKeys()) {
    if (key === ownKey || !isIn(place)(key)) continue;
    const isOwn = tabOf(key) === own;
    const mayBorrow = !areOthersExpected || tabs.hasInherited(tabOf(key));
    const release = isOwn ? () => {} : mayBorrow && (await tabs.take(tabOf(key)));
    if (!release) continue;
    await dropOldAt(key);
    const there = await readMessageAt(key, place.userId);
    if (there && isOwn) {
      found = found ? beside(found, there) : there;
      await writeMessageAt(ownKey, found);
      await keyValueStore.removeItem(key);
    } else if (there && !isNothing(there)) {
      left.set(key, there);
      tabs.inherit(tabOf(key));
      await renewAt(key);
    }
    await release();
  }
  const hasCome = (key: string) => shown !== undefined && (key === ownKey || shown.has(key));
  const all = [[ownKey, found ?? NOTHING_KEPT] as const, ...left].map(([key, there]) => ({
    key,
    there: hasCome(key) ? leftBehind(there) : there,
  }));
  const inField = all.find(({ there }) => hasMessage(there));
  const message = all.map(({ there }) => there).reduce(beside);
  return {
    message: {
      ...message,
      belongings: await broughtBelongings(message.belongings),
      later: await broughtBelongings(message.later),
    },
    /** All but the message that stands in the field has to wait. */
    loans: [...left].map(([key, there]) => ({
      loan: { key, left: there, userId: place.userId },
      waits: key !== inField?.key,
    })),
  };
}

/** Those of chats that nobody opens any more. An open tab may still show its own. */
export const dropOldMessages = () =>
  inTurn('clear', async () => {
    const own = await tabs.own();
    for (const key of await keyValueStore.getAllKeys()) {
      if (!key.startsWith(KEY) || key === OWNER_KEY) continue;
      const release = tabOf(key) === own ? () => {} : await tabs.take(tabOf(key));
      if (release) await dropOldAt(key);
      await release?.();
    }
  });
