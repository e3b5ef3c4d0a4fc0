/**
 * An upload that failed, but wasn't cancelled and didn't time out. `getUploadErrorAlert` returns the text for the user.
 */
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
