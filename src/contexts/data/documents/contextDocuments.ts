/*
 * Loads a context's documents page by page, with a search and a status filter, and deletes,
 * reprocesses or finds single documents. The lists of a project share one key prefix, so one
 * invalidation reaches them under every filter. While a document is being processed, the shown
 * list polls, and a change seen there marks the project's other lists as stale. The mutations
 * invalidate the same prefix after success.
 */
import { useInfiniteQuery, useMutation } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { invalidateQueries } from '@/contexts/data/contextChanges';
import { readContextResource, retryContextRead } from '@/contexts/data/contextReads';
import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { deletion, makeSure } from '@/services/makeOnce';
import { searchSpellings } from '@/services/normalizeForSearch';
import { asFlag, asNumber, asRecords, asText } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { showChange, showCountChange } from '@/services/showChange';
import { joinPages } from '@/ui/list/listSource';
import {
  type ContextDocument,
  isBeingProcessed,
  readDocument,
  sanitizeDocumentSearchTerm,
} from './contextDocument';

export const DOCUMENT_FILTERS = ['all', 'ready', 'processing', 'failed'] as const;
export type DocumentFilter = (typeof DOCUMENT_FILTERS)[number];

export type ContextDocumentsPage = ReturnType<typeof readPage>;

/**
 * Some fields are accepted in two spellings. A missing `total` or `matching` isn't turned into 0,
 * so an unknown number can be told from an empty list.
 */
const readPage = (page: Record<string, unknown>) => ({
  documents: asRecords(page.documents, readDocument),
  nextCursor: asText(page.nextCursor ?? page.next_cursor),
  total: asNumber(page.total),
  /** The number of documents matching the search and the filter. */
  matching: asNumber(page.matching),
  /** Whether any document is being processed, even on pages that aren't loaded. */
  hasProcessing: asFlag(page.hasProcessing ?? page.has_processing),
  /** Whether the user may not see the documents, but gets answers from them. */
  ragOnly: page.rag_only === true,
});

const documentsPath = (projectId: ContextId) => apiPath`projects/${projectId}/documents`;
const reprocessPath = (projectId: ContextId, documentId: string) =>
  apiPath`projects/${projectId}/documents/${documentId}/reprocess`;

const LIST_FAILED = 'Failed to load documents';
const POLL_MS = 3000;

/**
 * The first page's flag also covers documents on pages that aren't loaded. The loaded documents
 * are checked as well, in case the flag is missing or false.
 */
const hasUnprocessed = (pages: ContextDocumentsPage[] = []) =>
  pages[0]?.hasProcessing || pages.some(({ documents }) => documents.some(isBeingProcessed));

type Options = { query?: string; status?: DocumentFilter };

export function useContextDocuments(projectId: ContextId, { query, status = 'all' }: Options) {
  // The cleaned term goes into both the key and the request, so "a.b" and "a  b" share one cached
  // list. A search for "%" alone is cleaned to nothing and shows the unfiltered list.
  const term = sanitizeDocumentSearchTerm(query);
  const isFiltered = term !== '' || status !== 'all';
  // The unfiltered list is cached under this key itself and the filtered ones below it, so
  // invalidating it reaches them all.
  const listsKey = queryKeys.documents.byProject(projectId);

  const source = useInfiniteQuery({
    queryKey: isFiltered ? [...listsKey, { query: term, status }] : listsKey,
    queryFn({ pageParam, signal }) {
      const load = (text: string) =>
        readContextResource(documentsPath(projectId), LIST_FAILED, signal, {
          limit: 50,
          q: text || null,
          status: status === 'all' ? null : status,
          processing: isFiltered ? 1 : null,
          cursor: pageParam,
        }).then(readPage);
      // A page counts as a hit for a spelling if it holds at least one document.
      return searchSpellings(term, load, ({ documents }) => documents.length > 0);
    },
    initialPageParam: null as string | null,
    // A null cursor tells the query that there are no more pages.
    getNextPageParam: ({ nextCursor }) => nextCursor,
    // After a permanent failure, the cached pages may still show a document in progress. Without
    // the check for the error, the polling would go on for good.
    refetchInterval: ({ state }) =>
      !isPermanentFailure(state.error) && hasUnprocessed(state.data?.pages) ? POLL_MS : false,
    enabled: projectId !== '',
    retry: retryContextRead,
  });

  const documents = joinPages(source.data, (page) => page.documents);
  const first = source.data?.pages[0];
  const processingIds = documents.filter(isBeingProcessed).map(({ id }) => id);
  const filter = `${term}|${status}`;
  // With d1 and d2 in progress, 12 matches and 40 documents, this is "d1,d2|true|12|40". Once d1
  // is done, it begins with "d2|". Before the first page has loaded, it is undefined.
  const snapshot = first && [processingIds, first.hasProcessing, first.matching, first.total].join('|');
  useInvalidateListsOnChange(projectId, filter, snapshot);

  return {
    source,
    documents,
    isProcessing: hasUnprocessed(source.data?.pages) ?? false,
    total: first?.total ?? null,
    matching: first?.matching ?? null,
    ragOnly: first?.ragOnly ?? false,
  };
}

/** After an upload without a response, finds the new document by its name and, if known, one of its `sizes`. */
export const createDocumentFinder =
  (projectId: ContextId, name: string, sizes: number[]) => async (firstTriedAt: number) => {
    // The search only narrows the candidates: "report_v1.pdf" is searched as "report v1 pdf". So
    // the exact name is compared below.
    const query = { limit: 50, q: sanitizeDocumentSearchTerm(name) };
    const page = await readContextResource(documentsPath(projectId), LIST_FAILED, undefined, query);
    // An unknown size, on either side, doesn't rule a document out.
    const isOfSize = ({ file_size: size }: ContextDocument) =>
      size === null || sizes.length === 0 || sizes.includes(size);
    // The time excludes an older document of the same name. A document without a date never
    // matches, as comparing with NaN is false.
    return readPage(page).documents.find(
      (document) =>
        document.name === name && Date.parse(document.created_at ?? '') >= firstTriedAt && isOfSize(document),
    );
  };

/**
 * When a document's status changes, and with it `snapshot`, the document moves to another filter's list. So all lists
 * are read again when they are next shown. With another filter, the `snapshot` differs anyway.
 */
function useInvalidateListsOnChange(projectId: ContextId, filter: string, snapshot?: string) {
  const lastSeen = useRef<{ filter: string; snapshot: string }>(undefined);
  useEffect(() => {
    if (snapshot === undefined) return;
    if (lastSeen.current?.filter === filter && lastSeen.current.snapshot !== snapshot) {
      // With "none", the lists are only marked as stale. The shown list has just received this
      // data and would otherwise be loaded again at once.
      void queryClient.invalidateQueries({
        queryKey: queryKeys.documents.byProject(projectId),
        refetchType: 'none',
      });
    }
    // Also stored when the filter has changed, so the next snapshot is compared with one of the
    // same filter.
    lastSeen.current = { filter, snapshot };
  }, [projectId, filter, snapshot]);
}

export const invalidateDocuments = (projectId: ContextId) =>
  invalidateQueries(queryKeys.documents.byProject(projectId), queryKeys.projects.all);

/** Some documents only appear later, such as those of a sync. */
export function reloadDocumentsRepeatedly(projectId: ContextId) {
  // The delays all count from the call, so the reads start after 0, 4, 12 and 30 seconds.
  for (const delayMs of [0, 4000, 12_000, 30_000]) setTimeout(() => invalidateDocuments(projectId), delayMs);
}

type Target = { documentId: string; projectId: ContextId };

export const useDeleteDocument = () =>
  useMutation({
    mutationFn: ({ documentId, projectId }: Target) =>
      deletion(() =>
        callApi(documentsPath(projectId), {
          method: 'DELETE',
          query: { documentId },
          fallbackMessage: 'Failed to delete document',
        }),
      ),
    // The cached entries and the count are changed first, so the user needn't wait for the reload
    // that follows.
    onSuccess(_response, { documentId, projectId }) {
      showChange(documentId, null);
      showCountChange(projectId, 'document_count', -1);
      invalidateDocuments(projectId);
    },
  });

export const useReprocessDocument = () =>
  useMutation({
    mutationFn: ({ documentId, projectId }: Target) =>
      makeSure(
        () =>
          callApi(reprocessPath(projectId, documentId), {
            method: 'POST',
            fallbackMessage: 'Failed to reprocess document',
          }),
        // The service refuses the retry with these if the first request has arrived.
        [409, 429],
      ),
    // If the lists then show the document as being processed, `useContextDocuments` starts to
    // poll.
    onSuccess: (_response, { projectId }) => invalidateDocuments(projectId),
  });
