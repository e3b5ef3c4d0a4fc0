import type { RealtimePostgresInsertPayload, RealtimePostgresUpdatePayload } from '@supabase/supabase-js';
import { replaceEqualDeep } from '@tanstack/react-query';
import { isUuid } from '@/services/isUuid';
import { asText } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { keepChannelOpen } from '@/services/session/keepChannelOpen';
import { type ChatDetail, type MessageRow, readMessage } from './chatDetail';
import { compareMessageCursors, type MessageCursor, messageCursor } from './messageCursor';
import { sortMessages } from './messageWindow';
import { patchCachedDetail } from './optimisticEdits';

// A realtime channel reports new and changed messages of an open chat, which are merged into the cache.

/** A message as the channel reports it. An update may lack the content, and any message its time. */
export type ChangedRow = Omit<MessageRow, 'content' | 'created_at'> & {
  content: string | null;
  created_at: string | null;
  /** Large columns that the update didn't change. Supabase leaves them out. */
  missing?: ('attachments' | 'recipe_metadata')[];
};

export type RowChange = { kind: 'INSERT' | 'UPDATE'; row: ChangedRow };

const readChangedRow = (row: Record<string, unknown>): ChangedRow => ({
  ...readMessage(row),
  content: typeof row.content === 'string' ? row.content : null,
  created_at: asText(row.created_at),
  missing: (['attachments', 'recipe_metadata'] as const).filter((column) => !(column in row)),
});

/** Returns the same list if nothing has changed. */
export function mergeRealtimeMessageRow(
  messages: MessageRow[],
  { content, created_at, missing: _, ...row }: ChangedRow,
  kind: RowChange['kind'],
): MessageRow[] {
  if (!row.id || content === null) return messages;

  const replace = (old: MessageRow, changes: Partial<MessageRow>) =>
    replaceEqualDeep(
      messages,
      messages.map((message) => (message === old ? { ...old, ...changes } : message)),
    );

  const known = messages.find(({ id }) => id === row.id);
  if (known) {
    return replace(known, {
      content,
      created_at: created_at ?? known.created_at,
      model_used: row.model_used,
      attachments: row.attachments,
      recipe_metadata: row.recipe_metadata,
      harness_metadata: row.harness_metadata ?? known.harness_metadata,
    });
  }

  // A message that was shown before it was stored has a local id until its row arrives.
  const localMessage = messages.findLast(
    (message) => !isUuid(message.id) && message.role === row.role && message.content === content,
  );
  if (localMessage)
    return replace(localMessage, { id: row.id, created_at: created_at ?? localMessage.created_at });
  if (kind === 'UPDATE') return messages;
  return [...messages, { ...row, content, created_at: created_at ?? new Date().toISOString() }];
}

export function mergeRowChange(detail: ChatDetail, { kind, row }: RowChange): ChatDetail {
  const { messages, hasOlderMessages, historyCursor } = detail;
  const position = row.created_at ? { createdAt: row.created_at, id: row.id } : null;
  const isKnown = messages.some(({ id }) => id === row.id);
  const isBefore = (cursor: MessageCursor) =>
    position !== null && compareMessageCursors(position, cursor) < 0;
  // Messages before the loaded ones will be loaded with their own page.
  if (!isKnown && hasOlderMessages && historyCursor && isBefore(historyCursor)) return detail;

  const merged = mergeRealtimeMessageRow(messages, row, kind);
  if (merged === messages) return detail;
  const last = messages.at(-1);
  const isOutOfOrder = kind === 'INSERT' && last !== undefined && isBefore(messageCursor(last));
  return { ...detail, messages: isOutOfOrder ? sortMessages(merged) : merged };
}

const PUBLIC_STORAGE = '/storage/v1/object/public/';

/**
 * Whether the chat has to be reloaded: the row lacks a part that the cached message has, or its text contains a URL of
 * the public storage.
 */
function isIncomplete({ kind, row }: RowChange, detail?: ChatDetail) {
  const known = kind === 'UPDATE' && detail?.messages.find(({ id }) => id === row.id);
  if (known && (row.content === null || row.missing?.some((column) => known[column]))) return true;
  return row.content?.includes(PUBLIC_STORAGE);
}

type StoredRow = Record<string, unknown>;
type Payload = RealtimePostgresInsertPayload<StoredRow> | RealtimePostgresUpdatePayload<StoredRow>;

/** Skips streaming messages, as their stream updates them. */
export function followChatMessages(chatId: string, isStreaming: (messageId: string) => boolean): () => void {
  const query = { queryKey: queryKeys.chats.detail(chatId), exact: true };
  const reload = () => void queryClient.invalidateQueries(query);

  function applyChange(change: RowChange) {
    if (!change.row.id || isStreaming(change.row.id)) return;
    const cached = queryClient.getQueryCache().find<ChatDetail>(query);
    if (isIncomplete(change, cached?.state.data)) return reload();

    patchCachedDetail<ChatDetail>(chatId, (detail) => mergeRowChange(detail, change));
    // A running load may have missed this change. So wait for it (`fetch`), and apply the change again.
    if (cached?.state.fetchStatus !== 'fetching') return;
    const afterLoad = () => applyChange(change);
    void cached.fetch().then(afterLoad, afterLoad);
  }

  const rows = { schema: 'public', table: 'messages', filter: `chat_id=eq.${chatId}` };
  const receive = ({ eventType, errors, new: row }: Payload) =>
    errors?.length ? reload() : applyChange({ kind: eventType, row: readChangedRow(row) });
  return keepChannelOpen({
    name: `chat-messages-${chatId}`,
    addListeners: (channel) =>
      channel
        .on('postgres_changes', { ...rows, event: 'INSERT' }, receive)
        .on('postgres_changes', { ...rows, event: 'UPDATE' }, receive)
        // Supabase sends this after each join. It doesn't report earlier changes, so load them.
        .on('system', {}, ({ extension, status }) => {
          if (extension === 'postgres_changes' && status === 'ok') reload();
        }),
  });
}
