import { queryOptions } from '@tanstack/react-query';
import { type MessageAttachment, readMessageAttachments } from '@/attachments/data/messageAttachment';
import { startTiming } from '@/services/device/system/performanceReporter';
import { asOneOf, asText, isRecord } from '@/services/parse';
import { isNotFound, queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { withRequestDeadline } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { withUnsentSettings } from './chatSettings';
import { type FullChat, readChat } from './chats';
import { compareMessageCursors, type MessageCursor, olderMessageFilter } from './messageCursor';
import {
  loadMessageWindow,
  MESSAGE_PAGE_SIZE,
  makeMessagePage,
  type Page,
  prependMessagePage,
  type ShownRange,
} from './messageWindow';
import { patchCachedDetail } from './optimisticEdits';
import { readRow, readRows } from './readRows';

export type MessageRow = {
  id: string;
  chat_id: string;
  role: 'user' | 'assistant' | 'system';
  /** The text, including markers such as `[PLAN:{…}]`. */
  content: string;
  model_used: string | null;
  attachments: MessageAttachment[] | null;
  created_at: string;
  /** Set on messages of a voice call. Their kind is "speech" if they were spoken. */
  voice_metadata: Record<string, unknown> | null;
  recipe_metadata: Record<string, unknown> | null;
  /** What a harness turn has made besides its text: files, questions, a closing note. */
  harness_metadata: Record<string, unknown> | null;
};

export type MessagePage = Page<MessageRow>;

/** An open chat, with its messages from `historyCursor` (the oldest loaded one) to the newest. */
export type ChatDetail = FullChat & MessagePage;

export const readMessage = (row: Record<string, unknown>): MessageRow => ({
  id: asText(row.id) ?? '',
  chat_id: asText(row.chat_id) ?? '',
  role: asOneOf(['user', 'assistant', 'system'], row.role) ?? 'assistant',
  content: typeof row.content === 'string' ? row.content : '',
  model_used: asText(row.model_used),
  attachments: nonEmpty(readMessageAttachments(row.attachments)),
  created_at: asText(row.created_at) ?? '',
  voice_metadata: recordOrNull(row.voice_metadata),
  recipe_metadata: recordOrNull(row.recipe_metadata),
  harness_metadata: recordOrNull(row.harness_metadata),
});

const recordOrNull = (value: unknown) => (isRecord(value) ? value : null);

const nonEmpty = <Item>(list: Item[]) => (list.length > 0 ? list : null);

const COLUMNS = 'id,chat_id,role,content,model_used,attachments,created_at,voice_metadata';

/** An older database may lack the last two columns. */
const withAllColumns = <Result>(read: (columns: string) => Promise<Result>) =>
  read(`${COLUMNS},recipe_metadata,harness_metadata`).catch((error: Error) => {
    if (/recipe_metadata|harness_metadata/i.test(error.message)) return read(COLUMNS);
    throw error;
  });

/** Loads the newest messages before the cursor, or of the whole chat if it is null. */
export async function fetchMessagePage(
  chatId: string,
  before: MessageCursor | null,
  signal?: AbortSignal,
): Promise<MessagePage> {
  const filter = before && olderMessageFilter(before);
  return withAllColumns(async (columns) => {
    const all = supabase.from('messages').select(columns).eq('chat_id', chatId);
    const newest = (filter ? all.or(filter) : all)
      .order('created_at', { ascending: false })
      .order('id', { ascending: false })
      // One more shows whether there are older ones.
      .limit(MESSAGE_PAGE_SIZE + 1);
    const { data } = await (signal ? newest.abortSignal(signal) : newest).throwOnError();
    return makeMessagePage(readRows(data, readMessage));
  });
}

/**
 * Loads the messages between two cursors that may contain texts by others: the user's own, an agent's replies, and
 * plans. If `after` is null, begins with the oldest.
 */
export async function fetchOlderTexts(
  chatId: string,
  before: MessageCursor,
  after: MessageCursor | null,
): Promise<MessageRow[]> {
  return withAllColumns(async (columns) => {
    const older = supabase
      .from('messages')
      .select(columns)
      .eq('chat_id', chatId)
      .or(olderMessageFilter(before))
      .or('role.eq.user,content.like.*AGENT_NARRATION_END*,content.like."*[PLAN:*"');
    const { data } = await (after ? older.gte('created_at', after.createdAt) : older).throwOnError();
    return readRows(data, readMessage);
  });
}

async function fetchChat(chatId: string, signal: AbortSignal) {
  const chat = supabase.from('chats').select('*').eq('id', chatId).abortSignal(signal).single();
  const { data } = await chat.throwOnError();
  return withUnsentSettings(readRow(data, readChat));
}

type LoadOptions = {
  signal?: AbortSignal;
  /** Messages are loaded back to the oldest one that the screen shows. */
  shown?: () => ShownRange | undefined;
};

export async function fetchChatWithMessages(
  chatId: string,
  { signal, shown = () => undefined }: LoadOptions = {},
): Promise<ChatDetail> {
  const attributes: Record<string, string> = { historyMode: shown()?.historyCursor ? 'window' : 'recent' };
  const finish = startTiming('chat.history_fetch', attributes);
  const load = async (deadline: AbortSignal) => {
    const readPage = (before: MessageCursor | null) => fetchMessagePage(chatId, before, deadline);
    const readMessages = () => loadMessageWindow(readPage, { shown });
    const [chat, page] = await Promise.all([fetchChat(chatId, deadline), readMessages()]);
    // A new chat may have been stored just after its messages were requested. So load an empty list again.
    return { ...chat, ...(page.messages.length > 0 ? page : await readMessages()) };
  };
  try {
    const detail = await withRequestDeadline(load, 20_000, signal);
    attributes.messageCount = String(detail.messages.length);
    finish('success');
    return detail;
  } catch (error) {
    finish(signal?.aborted ? 'cancelled' : 'error');
    throw error;
  }
}

export const cachedDetail = (chatId: string) =>
  queryClient.getQueryData<ChatDetail>(queryKeys.chats.detail(chatId));

/** A reload covers the messages that are already loaded. */
export const chatDetailQuery = (chatId: string) =>
  queryOptions({
    queryKey: queryKeys.chats.detail(chatId),
    queryFn: ({ signal }) =>
      fetchChatWithMessages(chatId, {
        signal,
        shown: () => cachedDetail(chatId),
      }),
  });

/** If the chat was deleted, also reloads its cached copy, so that an open chat screen learns it. */
export async function isChatDeleted(chatId: string) {
  const isDeleted = await withRequestDeadline((signal) => fetchChat(chatId, signal)).then(
    () => false,
    isNotFound,
  );
  if (isDeleted) void queryClient.invalidateQueries({ queryKey: queryKeys.chats.detail(chatId) });
  return isDeleted;
}

const olderKey = (chatId: string) => [...queryKeys.chats.detail(chatId), 'older'];

/** Adds the newest messages, usually without reloading the others. */
export async function loadNewestMessages(chatId: string): Promise<void> {
  const page = await withRequestDeadline((signal) => fetchMessagePage(chatId, null, signal));
  const cachedMessages = cachedDetail(chatId)?.messages;
  // Otherwise, messages between the cached ones and this page would be missing.
  const overlapsCached =
    !page.hasOlderMessages || cachedMessages?.some(({ id }) => id === page.messages[0]?.id);
  const load = () => queryClient.fetchQuery({ ...chatDetailQuery(chatId), staleTime: 0 });
  const isLoading = queryClient.isFetching({ queryKey: queryKeys.chats.detail(chatId), exact: true }) > 0;
  // A running load may have missed these messages, so wait for it and load again. Cancelling it would give the old copy
  // to others that wait for it.
  if (isLoading) await load().catch(() => {});
  if (isLoading || !cachedMessages || !overlapsCached) return void (await load());
  patchCachedDetail<ChatDetail>(chatId, (detail) => ({
    ...detail,
    messages: prependMessagePage(page.messages, detail.messages),
  }));
}

export async function loadOlderMessages(chatId: string): Promise<void> {
  const { hasOlderMessages, historyCursor } = cachedDetail(chatId) ?? {};
  if (!hasOlderMessages || !historyCursor) return;

  const query = { queryKey: queryKeys.chats.detail(chatId), exact: true };
  const isReloading = () => queryClient.isFetching(query) > 0;
  const hasStoppedReload = isReloading();
  // A running reload would remove the older messages again, so it is restarted afterwards.
  await queryClient.cancelQueries(query);
  try {
    const page = await queryClient.fetchQuery({
      queryKey: [...olderKey(chatId), historyCursor.createdAt, historyCursor.id],
      queryFn: ({ signal }) =>
        withRequestDeadline((deadline) => fetchMessagePage(chatId, historyCursor, deadline), 20_000, signal),
      staleTime: 0,
      gcTime: 0,
    });
    patchCachedDetail<ChatDetail>(chatId, (detail) => joinOlderPage(detail, page, historyCursor));
  } finally {
    if (hasStoppedReload || isReloading()) void queryClient.invalidateQueries(query);
  }
}

/** Adds a page of older messages, unless the list no longer begins at `before`. */
function joinOlderPage(detail: ChatDetail, page: MessagePage, before: MessageCursor): ChatDetail {
  if (!detail.historyCursor || compareMessageCursors(detail.historyCursor, before) !== 0) return detail;
  return {
    ...detail,
    messages: prependMessagePage(detail.messages, page.messages),
    hasOlderMessages: page.hasOlderMessages,
    historyCursor: page.historyCursor ?? detail.historyCursor,
  };
}
