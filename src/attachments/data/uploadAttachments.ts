import { untilUserChange } from '@/services/session/userChange';
import { trackUpload } from '@/services/unsentWork';
import type { MessageAttachment } from './messageAttachment';
import { checkUploadCancelled } from './UploadAttachmentError';
import { DIRECT_UPLOAD_MAX_BYTES, type FileToUpload, uploadAttachment } from './uploadAttachment';
import { downloadIfNeeded } from './webFiles';

/** Uploads files, and returns them in the same order. If one fails, the others are cancelled. */
export async function uploadAttachments(
  files: FileToUpload[],
  chatId?: string,
  onProgress?: (completed: number, total: number) => void,
  signal?: AbortSignal,
): Promise<MessageAttachment[]> {
  checkUploadCancelled(signal);
  const batch = new AbortController();
  const cancel = () => batch.abort();
  const userChangeSignal = untilUserChange();
  for (const cause of [signal, userChangeSignal]) cause?.addEventListener('abort', cancel);

  let completed = 0;
  const upload = async (file: FileToUpload) => {
    const attachment =
      file.uploaded ?? (await uploadAttachment(await downloadIfNeeded(file), chatId, batch.signal));
    if (!batch.signal.aborted) onProgress?.(++completed, files.length);
    return attachment;
  };

  try {
    return await trackUpload(runInUploadOrder(files, upload));
  } catch (error) {
    checkUploadCancelled(batch.signal);
    throw error;
  } finally {
    for (const cause of [signal, userChangeSignal]) cause?.removeEventListener('abort', cancel);
    // Cancels the other uploads if one has failed.
    batch.abort();
  }
}

type Sized = { size?: number };

const isSmall = ({ size = 0 }: Sized = {}) => size > 0 && size <= DIRECT_UPLOAD_MAX_BYTES;

/** Uploads one file at a time, or two if both are small. A file of unknown size may be large. */
export async function runInUploadOrder<File extends Sized, Result>(
  files: File[],
  upload: (file: File) => Promise<Result>,
): Promise<Result[]> {
  const uploads: Promise<Result>[] = [];
  // A failed upload stays in the set, so that the next `Promise.race` rejects.
  const running = new Set<Promise<Result>>();

  for (const [index, file] of files.entries()) {
    const maxRunning = isSmall(file) && isSmall(files[index - 1]) ? 2 : 1;
    while (running.size >= maxRunning) await Promise.race(running);

    const currentUpload = upload(file).then((result) => {
      running.delete(currentUpload);
      return result;
    });
    running.add(currentUpload);
    uploads.push(currentUpload);
  }
  return Promise.all(uploads);
}
