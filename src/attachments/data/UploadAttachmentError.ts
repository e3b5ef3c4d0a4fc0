/** An upload that failed, unless it was cancelled or ran out of time. `getUploadErrorAlert` tells it to the user. */
export class UploadAttachmentError extends Error {
  override name = 'UploadAttachmentError';
  readonly filename?: string;

  constructor(message: string, filename?: string) {
    super(message);
    this.filename = filename?.trim() || undefined;
  }
}

export function checkUploadCancelled(signal?: AbortSignal) {
  if (signal?.aborted) throw Object.assign(new Error('Upload cancelled'), { name: 'AbortError' });
}
