// The comments, suggestions, requested files and latest changes of a shared context.

import { useQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { asFlag, asNumber, asRecord, asRecords, asText } from '@/services/parse';
import { apiPath, type Query } from '@/services/requests';
import { showNew } from '@/services/showChange';
import { invalidateQueries } from './contextChanges';

/** A person who has commented on the context or changed it. */
export type Actor = ReturnType<typeof readActor>;

/**
 * Gives both fields even if the response has no actor.
 */
const readActor = (actor: unknown) => ({
  name: asText(asRecord(actor).name),
  avatarUrl: asText(asRecord(actor).avatarUrl),
});

export type ContextComment = {
  id: string;
  author: Actor;
  body: string;
  createdAt: string | null;
  resolvedAt: string | null;
  reactions: { emoji: string; count: number; reacted: boolean }[];
  replies: ContextComment[];
};

/**
 * Calls itself for the replies, so nested ones are read the same way at each depth. A missing id
 * or body becomes an empty text and a missing count 0, while missing times stay null.
 */
const readComment = (comment: Record<string, unknown>): ContextComment => ({
  id: asText(comment.id) ?? '',
  author: readActor(comment.author),
  body: asText(comment.body) ?? '',
  createdAt: asText(comment.createdAt),
  resolvedAt: asText(comment.resolvedAt),
  reactions: asRecords(comment.reactions, ({ emoji, count, reacted }) => ({
    emoji: asText(emoji) ?? '',
    count: asNumber(count) ?? 0,
    reacted: asFlag(reacted),
  })),
  replies: asRecords(comment.replies, readComment),
});

/**
 * This key and the next are shared by the queries and `postContextComment`. They must stay the
 * same in both places, or a new comment wouldn't refresh the lists.
 */
const contextActivityKey = (contextId: ContextId) => ['context-activity', contextId];
export const contextCommentsKey = (contextId: ContextId) => ['context-comments', contextId];

const pathOf = (contextId: ContextId, part: string) => apiPath`projects/${contextId}/${part}`;

/**
 * Requests one part of a context, such as `projects/…/activity`. The answer isn't parsed here;
 * each caller picks and checks the fields it needs.
 */
const read = (contextId: ContextId, part: string, query?: Query) =>
  callApi(pathOf(contextId, part), {
    query,
    fallbackMessage: (status) => `Request failed (${status})`,
  });

export const useContextActivity = (contextId: ContextId) =>
  useQuery({
    queryKey: contextActivityKey(contextId),
    queryFn: async () =>
      asRecords((await read(contextId, 'activity', { limit: 5 })).events, (event) => ({
        id: asText(event.id) ?? '',
        actionType: asText(event.actionType) ?? '',
        createdAt: asText(event.createdAt),
        actor: readActor(event.actor),
      })),
    staleTime: 30_000,
  });

export const useContextSuggestions = (contextId: ContextId) =>
  useQuery({
    queryKey: ['context-suggestions', contextId],
    // Of each pending suggestion, only the id is kept.
    queryFn: async () =>
      asRecords((await read(contextId, 'suggestions', { status: 'pending' })).suggestions, ({ id }) =>
        asText(id),
      ),
    staleTime: 30_000,
  });

/**
 * Nothing is requested until the caller sets `enabled`.
 */
export const useContextFileRequests = (contextId: ContextId, enabled: boolean) =>
  useQuery({
    queryKey: ['context-file-requests', contextId],
    queryFn: async () =>
      asRecords((await read(contextId, 'file-requests')).requests, ({ status, pendingCount }) => ({
        status: asText(status),
        pendingCount: asNumber(pendingCount) ?? 0,
      })),
    enabled,
    staleTime: 30_000,
  });

export const useContextFollowLevel = (contextId: ContextId) =>
  useQuery({
    queryKey: ['context-follow', contextId],
    // An answer without a level counts as 'none'. A failed request still rejects, so the query
    // reports an error rather than 'none'.
    queryFn: async () => asText((await read(contextId, 'follow')).level) ?? 'none',
    enabled: contextId !== '',
    staleTime: 60_000,
  });

/**
 * Used both for the displayed list and for finding a comment whose response was lost, so the limit
 * of 20 applies to both.
 */
const readComments = async (contextId: ContextId) =>
  asRecords((await read(contextId, 'comments', { targetType: 'context', limit: 20 })).comments, readComment);

export const useContextComments = (contextId: ContextId) =>
  useQuery({
    queryKey: contextCommentsKey(contextId),
    queryFn: () => readComments(contextId),
    staleTime: 15_000,
  });

/** `sentAt` is when the text was first sent. The same text typed again later is another comment. */
export async function postContextComment(contextId: ContextId, body: string, sentAt?: number) {
  // The lookup after a lost response needs the same text and a time no earlier than the first try.
  // If that was at 1000, a comment from 1000 or 1500 matches and one from 900 doesn't. One without
  // `createdAt` never matches, because `Date.parse('')` is NaN and comparing with NaN gives false.
  const key = contextCommentsKey(contextId);
  const comment = await makeOnceAcrossRestarts(
    `comment ${contextId} ${sentAt} ${body}`,
    () =>
      callApi(pathOf(contextId, 'comments'), {
        body: { targetType: 'context', body },
        fallbackMessage: (status) => `Failed to post comment (${status})`,
        // Uses the same reader as the list, so the posted comment has the shape of the entries it
        // joins.
        parse: (response) => readComment(asRecord(asRecord(response).comment)),
      }),
    // After a lost response, looks for the comment among those written since the first try.
    async (firstTriedAt) =>
      (await readComments(contextId)).find(
        (comment) => comment.body === body && Date.parse(comment.createdAt ?? '') >= firstTriedAt,
      ),
  );
  // Reached only if the comment was posted or found; otherwise the error goes to the caller and
  // the lists stay untouched. The comment is put into the list first, then both queries are
  // invalidated, the second because a comment may also appear among the latest changes.
  showNew(key, comment, 'first');
  invalidateQueries(key, contextActivityKey(contextId));
}
