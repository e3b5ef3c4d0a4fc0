import { queryOptions, useQuery } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import { cachedDetail, chatDetailQuery, fetchOlderTexts } from '@/chat/data/chatDetail';
import { compareMessageCursors, readCursor } from '@/chat/data/messageCursor';
import { type AgentModelInfo, getAgentModelById } from '@/models/data/agentModels';
import { deviceRecords } from '@/services/deviceRecords';
import { asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { onUserChange } from '@/services/session/userChange';
import { createTaskQueue } from '@/services/taskQueue';
import { fetchUserInit } from '@/services/user/userInit';
import { type ChatMessage, mapStoredMessages } from '../data/chatMessage';
import {
  bringsOthersTexts,
  containsPasted,
  findOthersTexts,
  namesSite,
  type SentTexts,
  textKeyOf,
} from '../data/othersTexts';
import type { ChatMessageStore } from './messageStore';

const storedTexts = deviceRecords('marrowtide:sentTexts:', { days: 365 });

/** By chat: what was noted since the app's start, in case the query below has read the record before that. */
const noted = new Map<string, SentTexts>();
onUserChange(() => noted.clear());

/** Reads what this device and the service know about the texts in a chat, beyond its loaded messages. */
export const sentTextsQuery = (chatId: string | null | undefined) =>
  queryOptions({
    queryKey: queryKeys.sentTexts(chatId),
    queryFn: async (): Promise<SentTexts> => {
      if (!chatId) return {};
      const sent = asRecord(await storedTexts.at(chatId).read());
      const others = [await findOlderTexts(chatId, sent), await findAgentsTurn(chatId)];
      return Object.assign({}, sent, noted.get(chatId), ...others);
    },
    // Without an answer from the service, asks it again later.
    staleTime: ({ state }) => (state.data?.[NOT_LOADED] ? 0 : Number.POSITIVE_INFINITY),
  });

/** Stands for the texts by others that the chat may contain if the service hasn't answered. */
const NOT_LOADED = 'not loaded';

/** Stands for the message up to which the device has searched the chat. */
const SEARCHED = 'searched';

/** Searches the messages that aren't loaded. The device remembers the result, so that each is only searched once. */
async function findOlderTexts(chatId: string, sent: SentTexts): Promise<SentTexts> {
  const query = chatDetailQuery(chatId);
  try {
    // The user may write before the chat has loaded. A new chat has no such query yet.
    const detail = queryClient.getQueryState(query.queryKey) && (await queryClient.ensureQueryData(query));
    const searched = readCursor(sent[SEARCHED]);
    if (!detail?.hasOlderMessages || !detail.historyCursor) return {};
    const { historyCursor } = detail;
    if (searched && compareMessageCursors(historyCursor, searched) <= 0) return {};
    const older = mapStoredMessages(await fetchOlderTexts(chatId, historyCursor, searched));
    const suspect = older.filter((message) => bringsOthersTexts(message, sent));
    const found: SentTexts = Object.fromEntries(suspect.map(({ content }) => [textKeyOf(content), true]));
    await changeStored(chatId, (known) => ({ ...known, ...found, [SEARCHED]: historyCursor }));
    return found;
  } catch {
    return { [NOT_LOADED]: true };
  }
}

/** A stored reply doesn't always say that it is an agent's. But it names its model, which may be one only for agents. */
async function findAgentsTurn(chatId: string): Promise<SentTexts> {
  const used = cachedDetail(chatId)?.messages.flatMap((row) => getAgentModelById(row.model_used ?? '') ?? []);
  if (!used?.length) return {};
  const init = await queryClient
    .fetchQuery({
      queryKey: queryKeys.userInit,
      queryFn: ({ signal }) => fetchUserInit(signal),
      staleTime: 60_000,
    })
    .catch(() => null);
  if (!init) return { [NOT_LOADED]: true };
  const isOnlyForAgents = ({ id }: AgentModelInfo) =>
    !init.models.some((model) => model.openrouter_id === id);
  return used.some(isOnlyForAgents) ? { agent: true } : {};
}

/** The app forgets which texts were pasted, so this remembers whether a message contains texts by others. */
export async function noteSentText(chatId: string, text: string, hasOthersTexts: boolean) {
  const key = textKeyOf(text);
  // An earlier message may have the same text, such as "Yes" in agent mode.
  const add = (known: SentTexts = {}) => ({ ...known, [key]: hasOthersTexts || known[key] === true });
  noted.set(chatId, add(noted.get(chatId)));
  queryClient.setQueryData(sentTextsQuery(chatId).queryKey, (known) => known && add(known));
  await changeStored(chatId, add);
}

/** For a text that reaches the assistant without a message, such as an instruction for a plan. */
export function noteInstruction(chatId: string | null, text: string) {
  if (chatId && containsPasted(text) && namesSite(text)) void noteSentText(chatId, text, true);
}

const enqueue = createTaskQueue();

/** One change after the other, because each writes the whole record. */
const changeStored = (chatId: string, change: (known: SentTexts) => SentTexts) =>
  enqueue(async () => {
    const record = storedTexts.at(chatId);
    await record.write(change(asRecord(await record.read())));
  });

/** Whether texts by others may affect the reply, or the whole chat if it is null. Undefined until that is known. */
export function useHasOthersTexts(
  store: ChatMessageStore,
  chatId: string | null | undefined,
  reply: ChatMessage | null,
) {
  const isLoaded = () => store.getListSnapshot().length > 0;
  const enabled = useSyncExternalStore(store.subscribeList, isLoaded, isLoaded);
  const { data: sent } = useQuery({ ...sentTextsQuery(chatId), enabled });
  const find = () => sent && findOthersTexts(reply, store.getListSnapshot(), sent).length > 0;
  return useSyncExternalStore(store.subscribeList, find, find);
}
