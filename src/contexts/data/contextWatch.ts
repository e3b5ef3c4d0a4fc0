/*
 * Reads what has changed in a context's live sources and keeps it in one cache entry for each
 * context. Both mutations edit that entry through `editWatch` instead of loading it again. Marking
 * as seen edits it after the service has agreed, while a rating edits it before the request and
 * reloads it on failure.
 */
import { useMutation, useQuery } from '@tanstack/react-query';
import { hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { makeSure } from '@/services/makeOnce';
import { asFlag, asNumber, asOneOf, asRecords, asText, isRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { invalidateQueries } from './contextChanges';

/** What has changed in a context's live sources. */
export type ContextWatch = ReturnType<typeof readWatch>;
export type ContextWatchUpdate = ReturnType<typeof readWatchUpdate>;

/**
 * An unknown or missing `kind` becomes "change", so there are exactly four kinds to handle. A
 * missing id or title becomes an empty text rather than null.
 */
export const readWatchUpdate = (update: Record<string, unknown>) => ({
  id: asText(update.id) ?? '',
  /** A "briefing" or a "dossier" sums up several changes. */
  kind: asOneOf(['new', 'briefing', 'dossier'] as const, update.kind) ?? ('change' as const),
  status: asText(update.status),
  importance: asText(update.importance),
  title: asText(update.title) ?? '',
  before_text: asText(update.before_text),
  after_text: asText(update.after_text),
  why: asText(update.why),
  quote: asText(update.quote),
  url: asText(update.url),
  document_id: asText(update.document_id),
  outdated_documents: asRecords(update.outdated_documents, ({ id, name }) => ({
    id: asText(id) ?? '',
    name: asText(name) ?? '',
  })),
  source_id: asText(update.source_id),
  created_at: asText(update.created_at),
});

/**
 * Missing counts become 0, and a `watch` that isn't an object becomes null, so the shape is the
 * same for incomplete responses.
 */
const readWatch = ({ watch, ...response }: Record<string, unknown>) => ({
  /** `tell` is "weekly" if the user gets a weekly summary. */
  watch: isRecord(watch) ? { status: asText(watch.status), tell: asText(watch.tell) } : null,
  unreadCount: asNumber(response.unreadCount) ?? 0,
  canEdit: asFlag(response.canEdit),
  /** How many changes were too unimportant for an update. */
  skippedCount: asNumber(response.skippedCount) ?? 0,
  sources: asRecords(response.sources, ({ id, kind, label }) => ({
    id: asText(id),
    kind: asText(kind),
    label: asText(label),
  })),
  updates: asRecords(response.updates, readWatchUpdate),
});

const getContextWatch = (contextId: ContextId) =>
  callApi(apiPath`contexts/${contextId}/watch`, { expects404: true }).then(readWatch, (error) => {
    // Null counts as a successful result, so the query holds data instead of an error. Other
    // failures are thrown on and put the query into its error state.
    if (hasStatus(error, 404)) return null;
    throw error;
  });

const updatesPath = (contextId: ContextId) => apiPath`contexts/${contextId}/updates`;
const updatePath = (contextId: ContextId, updateId: string) =>
  apiPath`contexts/${contextId}/updates/${updateId}`;

/**
 * Extends the key of the project's detail, so invalidating that key also invalidates the watch.
 */
const watchKey = (contextId: ContextId) => [...queryKeys.projects.detail(contextId), 'watch'];

/**
 * Merges only the fields that `edit` returns. If nothing is cached, or the context isn't watched,
 * the entry stays as it is.
 */
const editWatch = (contextId: ContextId, edit: (watch: ContextWatch) => Partial<ContextWatch>) =>
  queryClient.setQueryData<ContextWatch | null>(
    watchKey(contextId),
    (watch) => watch && { ...watch, ...edit(watch) },
  );

/** The data is null if the context isn't watched. */
export const useContextWatch = (contextId: ContextId) =>
  useQuery({
    queryKey: watchKey(contextId),
    queryFn: () => getContextWatch(contextId),
    enabled: contextId !== '',
    staleTime: 60_000,
  });

export const useMarkUpdatesSeen = (contextId: ContextId) =>
  useMutation({
    mutationFn: () => makeSure(() => callApi(updatesPath(contextId), { method: 'POST' })),
    // Only "new" updates become "seen", so a rating is kept: "new" and "useful" turn into "seen"
    // and "useful".
    onSuccess: () =>
      editWatch(contextId, ({ updates }) => ({
        unreadCount: 0,
        updates: updates.map((update) => (update.status === 'new' ? { ...update, status: 'seen' } : update)),
      })),
  });

export type UpdateRating = 'useful' | 'not_useful';

export const useUpdateFeedback = (contextId: ContextId) =>
  useMutation({
    mutationFn: ({ updateId, status }: { updateId: string; status: UpdateRating }) =>
      makeSure(() => callApi(updatePath(contextId, updateId), { method: 'PATCH', body: { status } })),
    onMutate: ({ updateId, status }) =>
      editWatch(contextId, ({ updates }) => ({
        updates: updates.flatMap((update) => {
          if (update.id !== updateId) return update;
          // In `flatMap`, an empty array drops the update, so one rated "not_useful" vanishes from
          // the list at once.
          return status === 'not_useful' ? [] : { ...update, status };
        }),
      })),
    // `onMutate` keeps no copy of the old list, so only a reload can bring back a removed update
    // or its former status.
    onError: () => invalidateQueries(watchKey(contextId)),
  });
