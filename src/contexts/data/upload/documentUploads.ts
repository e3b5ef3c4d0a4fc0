import { getUploadErrorAlert } from '@/attachments/data/uploadErrorAlert';
import { type ContextDocument, isBeingProcessed } from '@/contexts/data/documents/contextDocument';
import { reloadDocumentsRepeatedly } from '@/contexts/data/documents/contextDocuments';
import { shownLocale } from '@/i18n/shownLocale';
import { createStore } from '@/services/createStore';
import type { PickedDocument } from '@/services/device/files/pickers.types';
import type { ContextId } from '@/services/ids';
import { showCountChange } from '@/services/showChange';
import { trackUpload } from '@/services/unsentWork';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { createUploadActivity } from './uploadActivity';
import { type Destination, uploadDocumentFile, uploadDocumentText } from './uploadRequests';

export type UploadingFile = { id: number; name: string } & (
  | { status: 'uploading' | 'completed' }
  /** The service accepted the document at the time `since`. */
  | { status: 'processing'; documentId: string | null; since: number }
  /** A pasted text has no `file`, and can't be retried. */
  | { status: 'error'; error: string; file?: PickedDocument }
);

type Batch = {
  /** Aborted by the cancel button. Not set for a pasted text, which only takes a moment. */
  signal?: AbortSignal;
  /** Counts a result for the progress on the lock screen. */
  countResult?: (outcome: 'accepted' | 'failed') => void;
  onSuccess: () => void;
};

const WORKERS = 8;
const COMPLETED_SHOWN_MS = 3000;

export type DocumentUploads = ReturnType<typeof createDocumentUploads>;

/**
 * Uploads documents to a context, and shows a row for each, with its status:
 * uploading → completed: the row disappears after some seconds.
 * uploading → processing: the row stays until the context's list shows that the document is finished, or the card
 * closes.
 * uploading → error: the row stays until the user dismisses it or retries.
 */
export function createDocumentUploads(destination: Destination) {
  const { projectId } = destination;
  const rows = createStore<UploadingFile[]>([]);
  const runningBatches = createStore(0);
  let cancellation = new AbortController();
  const activity = createUploadActivity(projectId);
  let lastId = 0;

  const remove = (shouldRemove: (row: UploadingFile) => boolean) =>
    rows.set((list) => (list.some(shouldRemove) ? list.filter((row) => !shouldRemove(row)) : list));
  const dismiss = (id: number) => remove((row) => row.id === id);

  /** Rejects if the request fails, unless the upload was cancelled. */
  async function upload(
    { signal, countResult, onSuccess }: Batch,
    name: string,
    send: () => Promise<{ documentId: string | null; isProcessed: boolean }>,
    file?: PickedDocument,
  ) {
    const id = ++lastId;
    const show = (row: UploadingFile) =>
      rows.set((list) => list.map((other) => (other.id === id ? row : other)));
    // Replaces a failed upload of the same name.
    remove((row) => row.status === 'error' && row.name === name);
    rows.set((list) => [...list, { id, name, status: 'uploading' }]);
    signal?.addEventListener('abort', () => remove((row) => row.id === id && row.status !== 'error'));

    try {
      const { documentId, isProcessed } = await trackUpload(send());
      const since = Date.now();
      show(
        isProcessed
          ? { id, name, status: 'completed' }
          : { id, name, status: 'processing', documentId, since },
      );
      if (isProcessed) setTimeout(() => dismiss(id), COMPLETED_SHOWN_MS);
    } catch (error) {
      if (signal?.aborted) return;
      const { title, message } = getUploadErrorAlert(error, name, shownLocale.snapshot());
      show({ id, name, status: 'error', error: `${title}: ${message}`, file });
      countResult?.('failed');
      throw error;
    }
    countResult?.('accepted');
    showCountChange(projectId, 'document_count', 1);
    onSuccess();
  }

  const uploadFile = (batch: Batch, file: PickedDocument) =>
    upload(batch, file.name, () => uploadDocumentFile(destination, file, batch.signal), file).catch(() => {});

  return {
    rows,
    runningBatches,
    dismiss,

    async uploadFiles(files: PickedDocument[], onSuccess: () => void) {
      const { signal } = cancellation;
      const batch = { signal, countResult: activity.add(files.length), onSuccess };
      // All workers take their next file from this iterator.
      const waiting = files.values();
      runningBatches.set((count) => count + 1);
      async function work() {
        for (const file of waiting) if (!signal.aborted) await uploadFile(batch, file);
      }
      await Promise.all(Array.from({ length: WORKERS }, work));
      // After an abort, `cancel` has already reset the count.
      if (!signal.aborted) runningBatches.set((count) => count - 1);
    },

    uploadText(title: string, content: string, onSuccess: () => void) {
      const name = title.endsWith('.txt') ? title : `${title}.txt`;
      return upload({ countResult: activity.add(1), onSuccess }, name, () =>
        uploadDocumentText(projectId, name, content),
      );
    },

    retry: (file: PickedDocument, onSuccess: () => void) =>
      // The file was already counted as failed, so there is no `countResult`.
      uploadFile({ signal: cancellation.signal, onSuccess }, file),

    cancel() {
      cancellation.abort();
      cancellation = new AbortController();
      runningBatches.set(0);
      activity.cancel();
      // The service may still store some documents.
      reloadDocumentsRepeatedly(projectId);
    },

    /**
     * Removes the rows of accepted documents that are finished, or of all accepted ones without a `list`. As a document
     * may be on a page that isn't loaded, it also counts as finished if nothing is being processed after some seconds.
     */
    removeAccepted(list?: { documents: ContextDocument[]; isProcessing: boolean }) {
      const isDone = (id: string | null, since: number) =>
        !list ||
        (!list.isProcessing && Date.now() - since > STALE_FOR_MS) ||
        list.documents.some((document) => document.id === id && !isBeingProcessed(document));
      remove((row) => row.status === 'processing' && isDone(row.documentId, row.since));
    },
  };
}

const byContext = new Map<string, DocumentUploads>();

/** The uploads continue when their card is closed. */
export function documentUploadsOf(userId: string | undefined, projectId: ContextId) {
  const key = `${userId} ${projectId}`;
  const uploads = byContext.get(key) ?? createDocumentUploads({ userId, projectId });
  byContext.set(key, uploads);
  return uploads;
}
