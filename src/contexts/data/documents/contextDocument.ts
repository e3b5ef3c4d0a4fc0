import { asNumber, asText } from '@/services/parse';

export type ContextDocument = ReturnType<typeof readDocument>;

export type DocumentReference = { id: string; name: string };

export const readDocument = (document: Record<string, unknown>) => ({
  id: asText(document.id) ?? '',
  name: asText(document.name) ?? '',
  file_type: asText(document.file_type),
  file_size: asNumber(document.file_size),
  /** The number of pieces into which the service has split the text. */
  chunk_count: asNumber(document.chunk_count) ?? 0,
  summary: asText(document.summary),
  processing_status: asText(document.processing_status) ?? 'completed',
  created_at: asText(document.created_at),
});

export const isBeingProcessed = ({ processing_status }: ContextDocument) =>
  processing_status === 'pending' || processing_status === 'processing';

/** Removes characters with a meaning in the service's filters. */
export const sanitizeDocumentSearchTerm = (text?: string | null) =>
  (text ?? '')
    .replace(/[%_*"\\(),.:\s]+/g, ' ')
    .trim()
    .slice(0, 80);
