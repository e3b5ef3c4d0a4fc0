/*
 * Keeps the list of a project's document uploads and sends the files, eight at a time for each
 * pick. `rows` holds what the user sees, and each upload replaces its own row as it moves from
 * uploading to processing, completed or error. `batches` holds the picks that are still being
 * worked through, and `running` mirrors its size. The uploads for a user and project are kept at
 * module level, so that a component can go away and find the same rows later.
 */
import { getUploadErrorAlert } from '@/chat/data/attachments/uploadErrorAlert';
import { type ContextDocument, isBeingProcessed } from '@/contexts/data/contextDocument';
import { shownLocale } from '@/i18n/shownLocale';
import { whileUploading } from '@/services/busyStore';
import { createStore } from '@/services/createStore';
import type { PickedDocument } from '@/services/device/files/pickers.types';
import { createUploadActivity } from './uploadActivity';
import { type Destination, uploadDocumentFile, uploadDocumentText } from './uploadRequests';

export type UploadingFile = { id: number; name: string } & (
  | { status: 'uploading' | 'completed' }
  /** The service has it. */
  | { status: 'processing'; documentId: string | null }
  /** Without `file`, for a pasted text, it can't be retried. */
  | { status: 'error'; error: string; file?: PickedDocument }
);

/** What began together, and is cancelled together. */
type Batch = {
  isCancelled: boolean;
  count?: (outcome: 'accepted' | 'failed') => void;
  onSuccess: () => void;
};

const WORKERS = 8;
/**
 * Long enough to notice the success, after which the row removes itself.
 */
const COMPLETED_SHOWN_MS = 3000;

export type DocumentUploads = ReturnType<typeof createDocumentUploads>;

export function createDocumentUploads(destination: Destination) {
  const { projectId } = destination;
  const rows = createStore<UploadingFile[]>([]);
  /** How many picks are being worked through. */
  const running = createStore(0);
  const batches = new Set<Batch>();
  const activity = createUploadActivity(projectId);
  let lastId = 0;

  // Hands back the same list when nothing matches, so that the store gets no new array for a
  // removal without effect.
  const remove = (isGone: (row: UploadingFile) => boolean) =>
    rows.set((list) => (list.some(isGone) ? list.filter((row) => !isGone(row)) : list));
  const dismiss = (id: number) => remove((row) => row.id === id);

  /** Whether the service accepted it. A cancel stops no request, so one may succeed all the same. */
  async function upload(
    batch: Batch,
    name: string,
    send: () => ReturnType<typeof uploadDocumentFile>,
    file?: PickedDocument,
  ) {
    // Names can repeat within a pick, so rows are told apart by this number.
    const id = ++lastId;
    // Replaces a row but never adds one. If a cancel has removed the row, a late answer finds no
    // match and doesn't bring it back.
    const show = (row: UploadingFile) =>
      rows.set((list) => list.map((other) => (other.id === id ? row : other)));
    // A new try under the same name takes the place of the failed row instead of standing beside
    // it.
    remove((row) => row.status === 'error' && row.name === name);
    rows.set((list) => [...list, { id, name, status: 'uploading' }]);

    try {
      const { documentId, isProcessed } = await whileUploading(send());
      show(isProcessed ? { id, name, status: 'completed' } : { id, name, status: 'processing', documentId });
      if (isProcessed) setTimeout(() => dismiss(id), COMPLETED_SHOWN_MS);
    } catch (error) {
      const { title, message } = getUploadErrorAlert(error, name, shownLocale.snapshot());
      show({ id, name, status: 'error', error: `${title}: ${message}`, file });
      // A failure is returned as false and not thrown, so one bad file doesn't end the worker that
      // sent it.
      batch.count?.('failed');
      return false;
    }
    batch.count?.('accepted');
    batch.onSuccess();
    return true;
  }

  const uploadFile = (batch: Batch, file: PickedDocument) =>
    upload(batch, file.name, () => uploadDocumentFile(destination, file), file);

  return {
    rows,
    running,
    dismiss,

    async uploadFiles(files: PickedDocument[], onSuccess: () => void) {
      const batch = { isCancelled: false, count: activity.enrol(files.length), onSuccess };
      // One iterator is shared by all workers, so each file is taken once. With ten files, eight
      // start at once and the ninth waits for the first free worker. With three, the other five
      // workers end immediately. After a cancel the loop runs through the rest without sending.
      const waiting = files.values();
      running.set(batches.add(batch).size);
      async function work() {
        for (const file of waiting) if (!batch.isCancelled) await uploadFile(batch, file);
      }
      await Promise.all(Array.from({ length: WORKERS }, work));
      // After a cancel the batch is already gone and this does nothing. Reading the size again,
      // instead of subtracting one, keeps `running` right if another pick has begun since.
      batches.delete(batch);
      running.set(batches.size);
    },

    uploadText(title: string, content: string, onSuccess: () => void) {
      const name = title.endsWith('.txt') ? title : `${title}.txt`;
      // A pasted text is no member of `batches`, so it doesn't count in `running`. The same holds
      // for a retry, which isn't enrolled in the activity either.
      return upload({ isCancelled: false, count: activity.enrol(1), onSuccess }, name, () =>
        uploadDocumentText(projectId, name, content),
      );
    },

    retry: (file: PickedDocument, onSuccess: () => void) =>
      uploadFile({ isCancelled: false, onSuccess }, file),

    cancel() {
      // The flag must be set before the set is cleared, since the workers look at their own batch
      // object and not at the set. Failed and completed rows are left in place.
      for (const batch of batches) batch.isCancelled = true;
      batches.clear();
      running.set(0);
      remove(({ status }) => status === 'uploading' || status === 'processing');
      activity.cancel();
    },

    /** From then on the list of documents tells how they fare. Without a list, all that the service has accepted. */
    forgetAccepted(listed?: ContextDocument[]) {
      // With a list, a row goes only when its document is in it and is no longer being processed.
      // One that isn't listed yet keeps its row.
      const isDone = (id: string | null) =>
        !listed || listed.some((document) => document.id === id && !isBeingProcessed(document));
      remove((row) => row.status === 'processing' && isDone(row.documentId));
    },
  };
}

const byContext = new Map<string, DocumentUploads>();

/** They go on when their card is gone, and what has failed meanwhile is there when it comes back. */
export function documentUploadsOf(userId: string | undefined, projectId: string) {
  // The user is part of the key, so two accounts that open the same project don't share rows.
  const key = `${userId} ${projectId}`;
  const uploads = byContext.get(key) ?? createDocumentUploads({ userId, projectId });
  byContext.set(key, uploads);
  return uploads;
}
