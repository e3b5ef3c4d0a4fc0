import { onAppEvent } from '@/services/appEvents';
import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { deviceRecords } from '@/services/deviceRecords';
import { asRecord, asRecords, asText } from '@/services/parse';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import type { GivenAnswer } from '../data/describeAnswers';

type AnswersByMessage = Record<string, GivenAnswer[]>;

/**
 * The user's answers to the assistant's questions. The service doesn't return them later, so the device stores them.
 */
const storedAnswers = deviceRecords('given-answers:', { days: 365 });
const answers = createStore<AnswersByMessage>({});
/** The answers in opened chats, by the id of the user's message under which they are shown. */
export const givenAnswers: ReadOnlyStore<AnswersByMessage> = answers;
onUserChange(() => answers.set({}));

const readAnswers = (value: unknown) =>
  asRecords(value, ({ question, answer }) => ({ question: asText(question), answer: asText(answer) ?? '' }));

async function readChat(chatId: string): Promise<AnswersByMessage> {
  const stored = asRecord((await storedAnswers.at(chatId).read())?.answers);
  return Object.fromEntries(Object.entries(stored).map(([id, given]) => [id, readAnswers(given)]));
}

export async function loadGivenAnswers(chatId: string) {
  const owner = signedInUserId();
  const stored = await readChat(chatId);
  if (owner !== signedInUserId()) return;
  // A shown list that is longer than the stored one has answers that aren't stored yet.
  const isLongerThanShown = ([id, given]: [string, GivenAnswer[]]) =>
    given.length > (answers.snapshot()[id]?.length ?? 0);
  const longerLists = Object.entries(stored).filter(isLongerThanShown);
  if (longerLists.length > 0) answers.set((shown) => ({ ...shown, ...Object.fromEntries(longerLists) }));
}

export async function addGivenAnswers(chatId: string, messageId: string, given: GivenAnswer[]) {
  if (given.length === 0) return;
  const withAdded = (to: AnswersByMessage) => ({ ...to, [messageId]: [...(to[messageId] ?? []), ...given] });
  answers.set(withAdded);
  await storedAnswers.at(chatId).write({ answers: withAdded(await readChat(chatId)) });
}

onAppEvent('replies-deleted', async ({ chatId, messageIds }) => {
  // Without `messageIds`, the whole chat was deleted.
  if (messageIds) return;
  void storedAnswers.at(chatId).remove();
  // Also delete the other records of the chat's questions, such as unsent answers. The code that stores them may not be
  // loaded.
  const userAndChat = `:${signedInUserId()}:${chatId}:`;
  const keys = await keyValueStore.getAllKeys().catch(() => []);
  for (const key of keys) if (key.includes(userAndChat)) keyValueStore.removeItem(key).catch(() => {});
});
