/*
 * Sends one document, as a file or as pasted text, to a context and reports its id and whether it
 * is already processed. A file above the direct limit goes to the storage first and the service
 * then gets its path, while a smaller one is sent as a form. Failed sends are repeated with
 * growing waits, and each repeat can first look for a document that arrived although its response
 * was lost. The signed-in user is checked again before the steps that would otherwise reach
 * another account.
 */
import { finalizeAttachmentUpload } from '@/attachments/data/finalizeAttachmentUpload';
import { DIRECT_UPLOAD_MAX_BYTES } from '@/attachments/data/uploadAttachment';
import { isBeingProcessed, readDocument } from '@/contexts/data/documents/contextDocument';
import { createDocumentFinder } from '@/contexts/data/documents/contextDocuments';
import { readRefusal } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { putFile } from '@/services/device/files/fileTransfer';
import type { FileToSend } from '@/services/device/files/fileTransfer.types';
import { getFileSize } from '@/services/device/files/localFiles';
import type { PickedDocument } from '@/services/device/files/pickers.types';
import { fetchAsUser, NotAuthenticatedError } from '@/services/fetchAsUser';
import type { ContextId } from '@/services/ids';
import { makeOnce, mayHaveActed } from '@/services/makeOnce';
import { makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { asRecord, asText } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath, requestCancelled } from '@/services/requests';
import { earliestFor } from '@/services/session/serviceClock';
import { getCurrentSession } from '@/services/session/session';
import { showNewIn } from '@/services/showChange';
import { wait } from '@/services/timing';

/**
 * Counts repeats only, so a file is sent at most 7 times.
 */
const RETRIES = 6;

export type Destination = { userId?: string; projectId: ContextId };

/** Uploads may continue after a sign-out, but must not go to the next user's account. */
async function rejectOtherUser(userId?: string) {
  // Without a session this passes. Only a session of a different user is rejected.
  const session = await getCurrentSession();
  if (session && session.user.id !== userId) throw new NotAuthenticatedError();
}

/** `retryAfter` is in seconds. */
class UploadRefusal extends Error {
  readonly status: number;
  readonly retryAfter: number;

  constructor(message: string, { status, headers }: Response) {
    super(message);
    this.status = status;
    // Any status other than 429, a missing header or one that isn't a number gives 0, which means
    // the normal back-off applies.
    this.retryAfter = (status === 429 && Number.parseInt(headers.get('Retry-After') ?? '', 10)) || 0;
  }
}

/** Retries after a rate limit, a server error or a lost response. */
async function sendWithRetry<Result>(send: () => Promise<Result>, signal?: AbortSignal): Promise<Result> {
  for (let attempt = 0; ; attempt++) {
    try {
      return await send();
    } catch (error) {
      const { status, retryAfter } = error instanceof UploadRefusal ? error : { status: 0, retryAfter: 0 };
      // A 429 is retried because the service refused the request. For other errors `mayHaveActed`
      // decides, so a plain refusal such as a 413 fails at once.
      if (attempt >= RETRIES || signal?.aborted || !(status === 429 || mayHaveActed(error))) throw error;
      // The waits are 800, 1600, 3200 and 6400 ms, then 12,000 ms for the last two, each with up
      // to 400 ms added at random so that parallel uploads don't retry in step.
      const backOff = Math.min(800 * 2 ** attempt, 12_000) + Math.random() * 400;
      // A wait requested by the service replaces the back-off and isn't capped.
      await wait(retryAfter > 0 ? retryAfter * 1000 : backOff, signal);
    }
  }
}

/** Uploads a large file directly to the storage. The service only receives the path. */
async function uploadToStorage(
  { uri, name, mimeType }: FileToSend,
  size: number,
  userId?: string,
  signal?: AbortSignal,
) {
  const reserved = await callApi(apiPath`attachments/signed-url`, {
    changesNothing: true,
    body: { filename: name, mimeType, size },
    signal,
    fallbackMessage: 'Failed to get upload URL',
  });
  const signedUrl = asText(reserved.signedUrl);
  if (!signedUrl) throw new Error('Failed to get upload URL');
  // Prefers the type that came with the reservation over the one from the picker.
  const { ok } = await putFile(signedUrl, {
    uri,
    signal,
    headers: { 'Content-Type': asText(reserved.mimeType) ?? mimeType },
  });
  if (!ok) throw new Error('Failed to upload file');
  // Sending a large file can take long enough for the user to change, so this is checked again
  // before the upload is finalized.
  await rejectOtherUser(userId);
  const stored = await finalizeAttachmentUpload(asText(reserved.uploadId) ?? '', { signal });
  return {
    name: stored.name,
    storagePath: stored.path,
    fileType: stored.mimeType,
    mimeType: stored.mimeType,
    fileSize: stored.size,
  };
}

/** Rejects with an error by whose text `getUploadErrorAlert` finds the alert. */
export async function uploadDocumentFile(
  { userId, projectId }: Destination,
  { uri, name, size = 0, mimeType }: PickedDocument,
  signal?: AbortSignal,
) {
  const file = { uri, name, mimeType: mimeType || 'application/octet-stream' };
  // The picker may give no size. The size helps to recognise the document later, and if it stays
  // unknown the finder gets an empty list of sizes.
  const sizeOnDevice = size || (await getFileSize(uri));
  const isLarge = size > DIRECT_UPLOAD_MAX_BYTES;
  const find = createDocumentFinder(projectId, name, sizeOnDevice ? [sizeOnDevice] : []);
  // Taken before anything is sent, so that an older document with the same name isn't mistaken for
  // this one.
  const startedAt = Date.now();
  await rejectOtherUser(userId);
  // Runs once, outside the retries: a repeat only sends the stored path again, not the large file.
  // An error in here isn't retried by `sendWithRetry`.
  const request = isLarge
    ? { body: await uploadToStorage(file, size, userId, signal) }
    : { form: { name, file } };

  async function send() {
    // Checked for each attempt, as the user may have changed during the back-off.
    await rejectOtherUser(userId);
    // The upload may have been cancelled while the session was being read.
    if (signal?.aborted) throw requestCancelled();
    const response = await fetchAsUser(apiPath`projects/${projectId}/documents`, { ...request, signal });
    if (response.ok) {
      const { id, processing_status } = asRecord(asRecord(await response.json()).document);
      return { documentId: asText(id), isProcessed: processing_status === 'completed' };
    }
    // The service's own error text comes first, then its details, then the fallback. The text
    // matters, as the alert is chosen by it.
    const { error, body } = await readRefusal(response);
    const fallback = isLarge ? 'Failed to create document' : 'Upload failed';
    throw new UploadRefusal(error ?? asText(body.details) ?? fallback, response);
  }
  /** Looks for the document before a retry, as only the response may have been lost. */
  async function findSent() {
    const document = await find(await earliestFor(startedAt));
    return document && { documentId: document.id, isProcessed: !isBeingProcessed(document) };
  }
  // The key is the same for each attempt, which lets `makeOnce` use `findSent` before it sends
  // again.
  return sendWithRetry(() => makeOnce(`document ${projectId} ${uri}`, send, findSent), signal);
}

export async function uploadDocumentText(projectId: ContextId, name: string, content: string) {
  // The content is part of the key, so a changed text under the same name counts as a new
  // document.
  const document = await makeOnceAcrossRestarts(
    `document ${projectId} ${name} ${content}`,
    () =>
      callApi(apiPath`projects/${projectId}/documents`, {
        body: { name, content, fileType: 'text/plain' },
        fallbackMessage: 'Upload failed',
        parse: (response) => readDocument(asRecord(asRecord(response).document)),
      }),
    // The service may count the size in characters or in bytes.
    createDocumentFinder(projectId, name, [content.length, new TextEncoder().encode(content).length]),
  );
  // Wraps the document in the paged shape of the cached list.
  const inFirstPage = (documents: object[]) => ({ pages: [{ documents }] });
  showNewIn(queryKeys.documents.byProject(projectId), inFirstPage, document);
  // The context's list already shows the document, so its row in the uploads can disappear.
  return { documentId: null, isProcessed: true };
}
