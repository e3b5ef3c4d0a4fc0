import type { Href } from 'expo-router';
import type { CitationRecord } from '@/chat/messages/data/citations';

/** Returns the app's own screen for a document, or for a meeting at the cited passage. */
export function sourcePage(citation: CitationRecord): Href | null {
  const { isDocument, projectId, documentId, chunkIndex, meetingId, snippet } = citation;
  if (meetingId)
    return { pathname: '/meeting/[id]', params: { id: meetingId, ...(snippet && { quote: snippet }) } };
  if (!isDocument || !projectId) return null;
  return {
    pathname: '/project/[id]',
    params: {
      id: projectId,
      ...(documentId && { doc: documentId }),
      ...(chunkIndex !== undefined && { chunk: chunkIndex }),
    },
  };
}
