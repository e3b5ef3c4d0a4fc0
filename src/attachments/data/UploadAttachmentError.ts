import { ApiError } from '@/services/apiErrors';
import { asText } from '@/services/parse';

/**
 * An upload that failed, but wasn't cancelled and didn't time out. `getUploadErrorAlert` returns the text for the user.
 */
export class UploadAttachmentError extends Error {
  override name = 'UploadAttachmentError';
  readonly filename?: string;
  /** The status and the service's own words. They aren't shown, but tell `getUploadErrorAlert` what was wrong. */
  readonly refusal?: string;

  constructor(cause: unknown, filename?: string) {
    super(cause instanceof Error ? cause.message : String(cause));
    this.filename = filename?.trim() || undefined;
    if (cause instanceof ApiError) this.refusal = `${cause.httpStatus} ${asText(cause.body.error) ?? ''}`;
  }
}

export function checkUploadCancelled(signal?: AbortSignal) {
  if (signal?.aborted) throw Object.assign(new Error('Upload cancelled'), { name: 'AbortError' });
}
