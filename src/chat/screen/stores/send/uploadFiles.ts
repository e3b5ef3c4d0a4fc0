import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { runInUploadOrder, uploadAttachments } from '@/attachments/data/uploadAttachments';
import { NO_BELONGINGS, without } from '@/chat/composer/data/nextMessage';
import type { NextMessageStore } from '@/chat/composer/stores/nextMessage';

/** By the file's id. */
export type Uploads = Map<string, MessageAttachment>;

/**
 * Uploads what the composer has lent to a message. A file that its user takes out meanwhile is left out at once; the
 * first failure of another ends it all.
 */
export async function uploadFiles(
  next: NextMessageStore,
  files: PendingAttachment[],
  chatId: string | undefined,
  signal: AbortSignal,
): Promise<Uploads> {
  const uploads: Uploads = new Map();
  const requests = new Map(files.map((file) => [file, new AbortController()]));
  const takenOut = new Set<PendingAttachment>();
  const endAll = () => {
    for (const request of requests.values()) request.abort();
  };

  const stopWatching = next.subscribe(() => {
    const { lent } = next.snapshot();
    // The message has departed: what the composer lends from now on belongs to others.
    if (lent === NO_BELONGINGS) return stopWatching();
    for (const file of without(files, lent.attachments)) {
      takenOut.add(file);
      requests.get(file)?.abort();
    }
  });

  async function upload(file: PendingAttachment) {
    try {
      const [uploaded] = await uploadAttachments([file], chatId, undefined, requests.get(file)?.signal);
      if (uploaded) uploads.set(file.id, uploaded);
    } catch (error) {
      if (!takenOut.has(file)) throw error;
    }
  }

  signal.addEventListener('abort', endAll);
  try {
    await runInUploadOrder(files, upload);
  } finally {
    endAll();
    stopWatching();
    signal.removeEventListener('abort', endAll);
  }
  return uploads;
}
