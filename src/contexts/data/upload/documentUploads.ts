import { getUploadErrorAlert } from '@/attachments/data/uploadErrorAlert';
import { type ContextDocument, isBeingProcessed } from '@/contexts/data/documents/contextDocument';
import { expectNewDocuments } from '@/contexts/data/documents/contextDocuments';
import { shownLocale } from '@/i18n/shownLocale';
import { createStore } from '@/services/createStore';
import type { PickedDocument } from '@/services/device/files/pickers.types';
import type { ContextId } from '@/services/ids';
import { showCount } from '@/services/showChange';
import { whileUploading } from '@/services/unsentWork';
import { LAG_MS } from '@/services/writeMemory';
import { createUploadActivity } from './uploadActivity';
import { type Destination, uploadDocumentFile, uploadDocumentText } from './uploadRequests';

export type UploadingFile = { id: number; name: string } & (
  | { status: 'uploading' | 'completed' }
  /** The service has it. */
  | { status: 'processing'; documentId: string | null; since: number }
  /** Without `file`, for a pasted text, it can't be retried. */
  | { status: 'error'; error: string; file?: PickedDocument }
);

type Batch = {
  /** Of the cancel button. None for a pasted text, which is on its way in a moment. */
  signal?: AbortSignal;
  count?: (outcome: 'accepted' | 'failed') => void;
  onSuccess: () => void;
};

const WORKERS = 8;
const COMPLETED_SHOWN_MS = 3000;

export type DocumentUploads = ReturnType<typeof createDocumentUploads>;

export function createDocumentUploads(destination: Destination) {
  const { projectId } = destination;
  const rows = createStore<UploadingFile[]>([]);
  /** How many picks are being worked through. */
  const running = createStore(0);
  let cancellation = new AbortController();
  const activity = createUploadActivity(projectId);
  let lastId = 0;

  const remove = (isGone: (row: UploadingFile) => boolean) =>
    rows.set((list) => (list.some(isGone) ? list.filter((row) => !isGone(row)) : list));
  const dismiss = (id: number) => remove((row) => row.id === id);

  /** Fails as its request did, after its row has told so. */
  async function upload(
    { signal, count, onSuccess }: Batch,
    name: string,
    send: () => Promise<{ documentId: string | null; isProcessed: boolean }>,
    file?: PickedDocument,
  ) {
    const id = ++lastId;
    const show = (row: UploadingFile) =>
      rows.set((list) => list.map((other) => (other.id === id ? row : other)));
    remove((row) => row.status === 'error' && row.name === name);
    rows.set((list) => [...list, { id, name, status: 'uploading' }]);
    // What has failed stays on screen.
    signal?.addEventListener('abort', () => remove((row) => row.id === id && row.status !== 'error'));

    try {
      const { documentId, isProcessed } = await whileUploading(send());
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
      count?.('failed');
      throw error;
    }
    count?.('accepted');
    showCount(projectId, 'document_count', 1);
    onSuccess();
  }

  const uploadFile = (batch: Batch, file: PickedDocument) =>
    upload(batch, file.name, () => uploadDocumentFile(destination, file, batch.signal), file).catch(() => {});

  return {
    rows,
    running,
    dismiss,

    async uploadFiles(files: PickedDocument[], onSuccess: () => void) {
      const { signal } = cancellation;
      const batch = { signal, count: activity.enrol(files.length), onSuccess };
      const waiting = files.values();
      running.set((count) => count + 1);
      async function work() {
        for (const file of waiting) if (!signal.aborted) await uploadFile(batch, file);
      }
      await Promise.all(Array.from({ length: WORKERS }, work));
      if (!signal.aborted) running.set((count) => count - 1);
    },

    /** Fails where the service didn't take it. */
    uploadText(title: string, content: string, onSuccess: () => void) {
      const name = title.endsWith('.txt') ? title : `${title}.txt`;
      return upload({ count: activity.enrol(1), onSuccess }, name, () =>
        uploadDocumentText(projectId, name, content),
      );
    },

    retry: (file: PickedDocument, onSuccess: () => void) =>
      uploadFile({ signal: cancellation.signal, onSuccess }, file),

    cancel() {
      cancellation.abort();
      cancellation = new AbortController();
      running.set(0);
      activity.cancel();
      expectNewDocuments(projectId);
    },

    /**
     * From then on the list of documents tells how they fare. Without a list, all that the service has
     * accepted. The list holds only some of its pages, but knows whether anything is still in work: not yet of what
     * was accepted a moment ago.
     */
    forgetAccepted(list?: { documents: ContextDocument[]; isProcessing: boolean }) {
      const isDone = (id: string | null, since: number) =>
        !list ||
        (!list.isProcessing && Date.now() - since > LAG_MS) ||
        list.documents.some((document) => document.id === id && !isBeingProcessed(document));
      remove((row) => row.status === 'processing' && isDone(row.documentId, row.since));
    },
  };
}

const byContext = new Map<string, DocumentUploads>();

/** They go on when their card is gone, and what has failed meanwhile is there when it comes back. */
export function documentUploadsOf(userId: string | undefined, projectId: ContextId) {
  const key = `${userId} ${projectId}`;
  const uploads = byContext.get(key) ?? createDocumentUploads({ userId, projectId });
  byContext.set(key, uploads);
  return uploads;
}
