/*
 * Loads one context as its public page shows it, and further pages of its documents.
 * `communityContextQuery` ties the cache key, the fetch and the retry rule together, and
 * `useCommunityContext` runs it as soon as there is an id. The response goes through
 * `readContextDetail`, which adds access flags and documents to what `readCommunityContext` reads.
 * The `documents_next_cursor` in the result is what `fetchContextDocumentsPage` needs for the
 * documents that follow; it requests the same path again, and its result goes to the caller, not
 * into the query.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';
import { readDocument } from '@/contexts/data/documents/contextDocument';
import { callApi } from '@/services/callApi';
import { isRetryPointless } from '@/services/failures';
import type { ContextId } from '@/services/ids';
import { asFlag, asNumber, asRecord, asRecords, asText, isRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { readCommunityContext } from './communityContexts';
import { invalidateQueries } from './contextChanges';

/** A context as its public page shows it. */
export type ContextDetail = ReturnType<typeof readContextDetail>;

export function readContextDetail(context: Record<string, unknown>) {
  // Ownership outranks the single flags below. For others, sources also need a `source_visibility`
  // of exactly 'open', so a missing value hides them.
  const is_owner = asFlag(context.is_owner);
  return {
    ...readCommunityContext(context),
    is_owner,
    is_own: is_owner || asFlag(context.is_own),
    can_manage_access: is_owner || asFlag(context.can_manage_access),
    // Strangers can open the public page. So unlike in `readContext`, the user can only change what the service allows.
    can_edit_content: is_owner || asFlag(context.can_edit_content),
    can_view_sources:
      is_owner || (asFlag(context.can_view_sources, true) && context.source_visibility === 'open'),
    documents: asRecords(context.documents, readDocument),
    documents_total: asNumber(context.documents_total) ?? asNumber(context.document_count),
    documents_next_cursor: asText(context.documents_next_cursor),
  };
}

const REVOKED = 'CONTEXT_ACCESS_REVOKED';

export class ContextAccessRevokedError extends Error {
  override name = 'ContextAccessRevokedError';
  readonly code = REVOKED;

  constructor(message?: string | null) {
    super(message ?? 'Your access to this context was removed');
  }
}

/**
 * Compares the code rather than the class, so a plain object with this code counts, too.
 */
export const isContextAccessRevoked = (error: unknown) => asRecord(error).code === REVOKED;

export const fetchContextDetail = (contextId: ContextId) =>
  callApi(apiPath`contexts/${contextId}`, {
    // A response that isn't an object becomes null data, not an error.
    parse: (response) => (isRecord(response) ? readContextDetail(response) : null),
    fallbackMessage: (status) => `Failed to fetch context detail: ${status}`,
    toError({ status, code, error }) {
      if (status !== 403 || code !== REVOKED) return null;
      // The lists of equipped and community contexts may still contain this one, so they are
      // invalidated as soon as the refusal arrives.
      invalidateQueries(queryKeys.contexts.equipped(), queryKeys.contexts.communityAll());
      return new ContextAccessRevokedError(error);
    },
  });

export const communityContextQuery = (contextId: ContextId) =>
  queryOptions({
    queryKey: queryKeys.contexts.detail(contextId),
    queryFn: () => fetchContextDetail(contextId),
    // `failures` is 0 after the first failed request, so there are at most three retries, four
    // requests in all.
    retry: (failures, error) => failures < 3 && !isRetryPointless(error),
  });

export const useCommunityContext = (contextId: ContextId) =>
  useQuery({ ...communityContextQuery(contextId), enabled: contextId !== '' });

export async function fetchContextDocumentsPage(contextId: ContextId, docCursor: string) {
  const page = await callApi(apiPath`contexts/${contextId}`, {
    query: { docCursor },
    fallbackMessage: (status) => `Failed to fetch context documents: ${status}`,
  });
  return {
    documents: asRecords(page.documents, readDocument),
    nextCursor: asText(page.documents_next_cursor),
  };
}
