import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { runInUploadOrder, uploadAttachments } from '@/attachments/data/uploadAttachments';
import { NO_BELONGINGS, without } from '@/chat/composer/data/nextMessage';
import type { NextMessageStore } from '@/chat/composer/stores/nextMessage';

/** The uploaded files, by the id of the attachment. */
export type Uploads = Map<string, MessageAttachment>;

/**
 * Uploads the files of a message that the composer still shows. Leaves out files that the user removes there. If an
 * upload fails, all others are cancelled.
 */
export async function uploadFiles(
  next: NextMessageStore,
  files: PendingAttachment[],
  chatId: string | undefined,
  signal: AbortSignal,
): Promise<Uploads> {
  const uploads: Uploads = new Map();
  const requests = new Map(files.map((file) => [file, new AbortController()]));
  const removed = new Set<PendingAttachment>();
  const cancelAll = () => {
    for (const request of requests.values()) request.abort();
  };

  const stopWatching = next.subscribe(() => {
    const { beingSent } = next.snapshot();
    // The message has left the composer, which empties `beingSent`.
    if (beingSent === NO_BELONGINGS) return stopWatching();
    for (const file of without(files, beingSent.attachments)) {
      removed.add(file);
      requests.get(file)?.abort();
    }
  });

  async function upload(file: PendingAttachment) {
    try {
      const [uploaded] = await uploadAttachments([file], chatId, undefined, requests.get(file)?.signal);
      if (uploaded) uploads.set(file.id, uploaded);
    } catch (error) {
      if (!removed.has(file)) throw error;
    }
  }

  signal.addEventListener('abort', cancelAll);
  try {
    await runInUploadOrder(files, upload);
  } finally {
    cancelAll();
    stopWatching();
    signal.removeEventListener('abort', cancelAll);
  }
  return uploads;
}
