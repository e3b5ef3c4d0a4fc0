import { fetchAsUser } from '@/services/fetchAsUser';
import { asOneOf, asRecord, asText, isRecord, parseJson } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { isUuid } from '../messageCursor';
import { checkUploadCancelled } from './UploadAttachmentError';

type StoredUpload = {
  url: string;
  path: string;
  name: string;
  mimeType: string;
  size: number;
  type: 'image' | 'file' | 'audio';
};

/** A file that lies in the storage and that the service has checked. */
export type FinalizedUpload = StoredUpload & { publicUrl: string; storagePath: string };

type FinalizeOptions = {
  fetchImpl?: typeof fetchAsUser;
  signal?: AbortSignal;
  /** Finds the text for a refusal. Without it the service's own text counts. */
  readError?: (response: Response) => string | Promise<string>;
};

/** The last step of a file that went straight to the storage: the service looks at what arrived. */
export async function finalizeAttachmentUpload(
  uploadId: string,
  options: FinalizeOptions = {},
): Promise<FinalizedUpload> {
  const { fetchImpl = fetchAsUser, signal, readError } = options;
  if (!isUuid(uploadId)) {
    throw new Error('The upload could not be validated. Please upload the file again.');
  }
  checkUploadCancelled(signal);

  const response = await fetchImpl(apiPath`attachments/finalize`, {
    method: 'POST',
    body: JSON.stringify({ uploadId }),
    signal,
  });
  if (!response.ok && readError) throw new Error(await readError(response));

  const upload = parseJson(await response.text().catch(() => null));
  checkUploadCancelled(signal);
  if (!response.ok) {
    throw new Error(asText(asRecord(upload).error) ?? 'The uploaded file could not be validated.');
  }
  if (!isStoredUpload(upload)) {
    throw new Error('Upload validation returned an invalid file. Please upload the file again.');
  }
  return { ...upload, publicUrl: upload.url, storagePath: upload.path };
}

const isStoredUpload = (value: unknown): value is StoredUpload =>
  isRecord(value) &&
  asText(value.url) !== null &&
  asText(value.path) !== null &&
  typeof value.name === 'string' &&
  typeof value.mimeType === 'string' &&
  Number.isFinite(value.size) &&
  Number(value.size) > 0 &&
  asOneOf(['image', 'file', 'audio'], value.type) !== null;
