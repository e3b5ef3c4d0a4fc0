import { useQuery } from '@tanstack/react-query';
import { hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { asText } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { chooseDocumentBody, type DocumentBody } from './documentBody';

async function fetchDocumentBody(
  projectId: ContextId,
  documentId: string,
  signal: AbortSignal,
): Promise<DocumentBody & { name?: string | null }> {
  try {
    const content = await callApi(apiPath`projects/${projectId}/documents/${documentId}/content`, { signal });
    if (typeof content.file_type !== 'string') throw new Error('The answer holds no document');
    return { ...chooseDocumentBody(content), name: asText(content.name) };
  } catch (error) {
    // The user gets answers from the document, but may not see it.
    if (hasStatus(error, 403) && error.body.error === 'RAG_PREVIEW_DENIED')
      return { kind: 'none', reason: 'preview.ragDenied' };
    throw error;
  }
}

const POLL_MS = 3000;

/**
 * Not cached, because a document may be large, its link expires, and the user may lose access. Never reloads an open
 * document by itself: each response has a new link, with which a PDF would begin at its first page again.
 */
export const useDocumentBody = (projectId: ContextId, documentId: string) =>
  useQuery({
    queryKey: [...queryKeys.documents.all, 'content', projectId, documentId],
    queryFn: ({ signal }) => fetchDocumentBody(projectId, documentId, signal),
    gcTime: 0,
    staleTime: 'static',
    retry: false,
    refetchInterval: ({ state: { data } }) => (data?.kind === 'none' && data.isProcessing ? POLL_MS : false),
  });
