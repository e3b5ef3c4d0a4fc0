/*
 * Uploads one file and returns it in the form that messages contain. After the type and the size
 * are checked, a file of up to 4 MB goes to the service in one request. A larger one takes three
 * steps that must keep their order: reserve a signed URL, put the file there, and finalize it by
 * its upload id. One signal runs through all steps, so a cancellation or the deadline ends
 * whichever is running. Failures are first reduced to errors with a useful message, then wrapped
 * together with the file's name.
 */
import { ApiError } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { putFile } from '@/services/device/files/fileTransfer';
import type { FileToSend } from '@/services/device/files/fileTransfer.types';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { makeSure } from '@/services/makeOnce';
import { asNumber, asOneOf, asRecord, asText } from '@/services/parse';
import { apiPath, withRequestDeadline } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { finalizeAttachmentUpload } from './finalizeAttachmentUpload';
import { ATTACHMENT_TYPES, type MessageAttachment } from './messageAttachment';
import { checkUploadCancelled, UploadAttachmentError } from './UploadAttachmentError';
import { getUploadLimit, uploadTooLargeMessage } from './uploadLimits';
import { isImageUploadType, isUploadType, makeUploadName, resolveMimeType } from './uploadTypes';

export type FileToUpload = {
  uri: string;
  name?: string;
  mimeType?: string;
  size?: number;
  /** Set if the service already has the file. */
  uploaded?: MessageAttachment;
};

/** The service accepts no larger requests, so larger files go to its storage. */
export const DIRECT_UPLOAD_MAX_BYTES = 4 * 1024 * 1024;

/**
 * This list is plain text and doesn't follow `isUploadType`, so a type that is added there must be
 * added here too.
 */
const UNSUPPORTED_TYPE =
  'Unsupported file type. Allowed: JPEG, PNG, GIF, WebP, HEIC, HEIF, SVG, PDF, CSV, XLS, XLSX, XLSM, DOC, DOCX, PPTX';

/** Allows 3 to 15 minutes, because connections may be slow. */
export function attachmentUploadDeadlineMs({ size }: Pick<FileToUpload, 'size'>) {
  // Each started 128 KB adds a second to a base of 30: 50 MB gives 30 + 400 = 430 seconds. A
  // missing size counts as 0 and gets the minimum.
  const seconds = 30 + Math.ceil((asNumber(size) ?? 0) / (128 * 1024));
  return Math.min(Math.max(seconds, 180), 900) * 1000;
}

export const uploadAttachment = (file: FileToUpload, chatId?: string, signal?: AbortSignal) =>
  withRequestDeadline(
    (deadlineSignal) => uploadAttachmentRequest(file, chatId, deadlineSignal),
    attachmentUploadDeadlineMs(file),
    signal,
  );

async function uploadAttachmentRequest(
  { uri, name = '', size = 0, ...file }: FileToUpload,
  chatId: string | undefined,
  signal: AbortSignal,
): Promise<MessageAttachment> {
  const mimeType = resolveMimeType({ name, ...file });
  // A blank name is replaced by one made from the type. Any other name is sent as it is, with its
  // outer spaces.
  const upload: Upload = {
    file: { uri, mimeType, name: name.trim() ? name : makeUploadName(mimeType) },
    size,
    chatId,
    signal,
  };
  // The checks are inside the `try`, so that a refused file is reported with its name like a
  // failed upload.
  try {
    if (!isUploadType(mimeType)) throw new Error(UNSUPPORTED_TYPE);
    const limit = getUploadLimit(name, mimeType);
    if (size > limit.maxBytes) throw new Error(uploadTooLargeMessage(limit, size));
    // Without `await`, a rejection would skip the `catch` below. An unknown size is 0 here, so
    // such a file goes in one request.
    return await (size > DIRECT_UPLOAD_MAX_BYTES ? uploadToStorage(upload) : uploadInOneRequest(upload));
  } catch (error) {
    // Must come before the wrapping, or a cancelled upload would look like a failed file.
    checkUploadCancelled(signal);
    throw new UploadAttachmentError(error, name);
  }
}

type Upload = { file: FileToSend; size: number; chatId?: string; signal: AbortSignal };

async function uploadInOneRequest({ file, size, chatId, signal }: Upload): Promise<MessageAttachment> {
  const session = await withRequestDeadline(getCurrentSession, undefined, signal);
  if (!session) throw new NotAuthenticatedError();
  // After a lost response, the file is uploaded again. The first copy does no harm.
  const stored = await makeSure(() =>
    callApi(apiPath`attachments/upload`, { form: { file, chatId }, signal }),
  ).catch(toNetworkError('Upload request', signal));

  const url = asText(stored.url);
  if (!url) throw new Error(NO_URL);
  const mimeType = asText(stored.mimeType) ?? file.mimeType;
  // The service's values come first, and what was sent fills the gaps. An unknown size, held as 0,
  // becomes undefined again.
  return {
    type: asOneOf(ATTACHMENT_TYPES, stored.type) ?? (isImageUploadType(mimeType) ? 'image' : 'file'),
    url,
    name: asText(stored.name) || file.name,
    mimeType,
    size: asNumber(stored.size) ?? (size || undefined),
  };
}

export async function uploadToStorage({ file, size, chatId, signal }: Upload): Promise<MessageAttachment> {
  const { uri, name, mimeType } = file;
  const { signedUrl, uploadId, ...reserved } = await callApi(apiPath`attachments/signed-url`, {
    changesNothing: true,
    body: { filename: name, mimeType, size, chatId },
    signal,
  }).catch(toNetworkError('Signed URL request', signal));
  // Both are needed: the URL to store the file, the id to finalize it.
  if (typeof signedUrl !== 'string' || !signedUrl || typeof uploadId !== 'string') throw new Error(NO_URL);

  const { ok, status } = await putFile(signedUrl, {
    uri,
    headers: { 'Content-Type': asText(reserved.mimeType) ?? mimeType },
    signal,
  }).catch(toNetworkError('Storage upload', signal));
  // An error status doesn't make `putFile` reject, so it is checked here. The alert for the user
  // depends on the number in this text: 429 becomes "Too many uploads".
  if (!ok) throw new Error(`Storage upload failed (${status})`);

  const stored = await finalizeAttachmentUpload(uploadId, {
    send: (path, call) =>
      makeSure(() => callApi(path, call)).catch(toNetworkError('Finalize request', signal)),
    signal,
  });
  return {
    type: asOneOf(ATTACHMENT_TYPES, stored.type) ?? 'file',
    url: stored.url,
    name: stored.name,
    mimeType: stored.mimeType,
    size: stored.size,
  };
}

const NO_URL = 'Upload succeeded without a file URL';

/** Passes on errors that say what is wrong, and replaces all others by a network error. */
const toNetworkError =
  (step: string, signal: AbortSignal) =>
  (error: unknown): never => {
    // Checked before the warning, so that a cancellation leaves nothing in the log.
    checkUploadCancelled(signal);
    if (error instanceof NotAuthenticatedError || error instanceof ApiError) throw error;
    if (asRecord(error).code === 'FILE_CHANGED') throw error;
    console.warn(`[Attachments] ${step} failed:`, error);
    throw new Error('Network request failed');
  };
