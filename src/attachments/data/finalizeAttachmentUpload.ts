/*
 * Asks the service to confirm an upload and returns the file's details only if the reply has the
 * expected shape. The id is checked first, then the request goes through `send`, and the reply is
 * tested before use. Failures reject, including a cancellation, which has the name `AbortError`.
 */
import { type ApiCall, callApi } from '@/services/callApi';
import { isUuid } from '@/services/isUuid';
import { makeSure } from '@/services/makeOnce';
import { asOneOf, asText, isRecord } from '@/services/parse';
import { type ApiPath, apiPath } from '@/services/requests';
import { checkUploadCancelled } from './UploadAttachmentError';

type StoredUpload = {
  url: string;
  path: string;
  name: string;
  mimeType: string;
  size: number;
  type: 'image' | 'file' | 'audio';
};

/** A file in the storage that the service has checked. */
export type FinalizedUpload = StoredUpload & { publicUrl: string; storagePath: string };

type FinalizeOptions = {
  signal?: AbortSignal;
  headers?: Record<string, string>;
  endpoint?: ApiPath;
  /** Replaces `sendByDefault`, for a caller with its own error messages. */
  send?: (path: ApiPath, call: ApiCall) => Promise<Record<string, unknown>>;
};

const sendByDefault = (path: ApiPath, call: ApiCall) =>
  makeSure(() => callApi(path, { ...call, fallbackMessage: 'The uploaded file could not be validated.' }));

/** The last step after an upload to the storage: the service checks what has arrived. */
export async function finalizeAttachmentUpload(
  uploadId: string,
  options: FinalizeOptions = {},
): Promise<FinalizedUpload> {
  const { signal, headers, endpoint = apiPath`attachments/finalize`, send = sendByDefault } = options;
  // A malformed id is refused before a request is made.
  if (!isUuid(uploadId)) {
    throw new Error('The upload could not be validated. Please upload the file again.');
  }
  checkUploadCancelled(signal);

  const upload = await send(endpoint, { body: { uploadId }, headers, signal });
  // Checked again because the caller may have cancelled during the request; a late reply is then
  // not returned as a success.
  checkUploadCancelled(signal);
  if (!isStoredUpload(upload)) {
    throw new Error('Upload validation returned an invalid file. Please upload the file again.');
  }
  return { ...upload, publicUrl: upload.url, storagePath: upload.path };
}

/**
 * `Number.isFinite` doesn't convert, so a size of "5" fails, and so does an empty file with size
 * 0.
 */
const isStoredUpload = (value: unknown): value is StoredUpload =>
  isRecord(value) &&
  asText(value.url) !== null &&
  asText(value.path) !== null &&
  typeof value.name === 'string' &&
  typeof value.mimeType === 'string' &&
  Number.isFinite(value.size) &&
  Number(value.size) > 0 &&
  asOneOf(['image', 'file', 'audio'], value.type) !== null;
