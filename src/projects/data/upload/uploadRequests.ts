import { finalizeAttachmentUpload } from '@/chat/data/attachments/finalizeAttachmentUpload';
import { DIRECT_UPLOAD_MAX_BYTES } from '@/chat/data/attachments/uploadAttachment';
import { readRefusal } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { putFile } from '@/services/device/files/fileTransfer';
import type { FileToSend } from '@/services/device/files/fileTransfer.types';
import type { PickedDocument } from '@/services/device/files/pickers.types';
import { fetchAsUser, NotAuthenticatedError } from '@/services/fetchAsUser';
import { asRecord, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { wait } from '@/services/timing';

const RETRIES = 6;

/** Who adds documents, and to which context. */
export type Destination = { userId?: string; projectId: string };

/** A batch can outlast a sign-out: what is left of it must not go into the next user's account. */
async function requireUser(userId?: string) {
  const session = await getCurrentSession();
  if (session && session.user.id !== userId) throw new NotAuthenticatedError();
}

/** Repeats a request that met overload or no answer. `send` builds it anew each time: a form can be sent only once. */
export async function sendWithRetry(send: () => Promise<Response>) {
  for (let attempt = 0; ; attempt++) {
    const response = await send().catch((error) => {
      if (attempt >= RETRIES || error instanceof NotAuthenticatedError) throw error;
    });
    if (response && (attempt >= RETRIES || (response.status < 500 && response.status !== 429)))
      return response;
    const seconds =
      response?.status === 429 ? Number.parseInt(response.headers.get('Retry-After') ?? '', 10) : 0;
    await wait(seconds > 0 ? seconds * 1000 : Math.min(800 * 2 ** attempt, 12_000) + Math.random() * 400);
  }
}

/** A large file goes straight to the storage, and the service is only told where it lies. */
async function stage({ uri, name, mimeType }: FileToSend, size: number, userId?: string) {
  const reserved = await callApi(apiPath`attachments/signed-url`, {
    body: { filename: name, mimeType, size },
    fallbackMessage: 'Failed to get upload URL',
  });
  const signedUrl = asText(reserved.signedUrl);
  if (!signedUrl) throw new Error('Failed to get upload URL');
  const { ok } = await putFile(signedUrl, {
    uri,
    headers: { 'Content-Type': asText(reserved.mimeType) ?? mimeType },
  });
  if (!ok) throw new Error('Failed to upload file');
  await requireUser(userId);
  const stored = await finalizeAttachmentUpload(asText(reserved.uploadId) ?? '');
  return {
    name: stored.name,
    storagePath: stored.path,
    fileType: stored.mimeType,
    mimeType: stored.mimeType,
    fileSize: stored.size,
  };
}

/** The wording of a failure is never shown: it only chooses the alert. */
export async function uploadDocumentFile(
  { userId, projectId }: Destination,
  { uri, name, size = 0, mimeType }: PickedDocument,
) {
  const file = { uri, name, mimeType: mimeType || 'application/octet-stream' };
  const isLarge = size > DIRECT_UPLOAD_MAX_BYTES;
  await requireUser(userId);
  const request = isLarge ? { body: await stage(file, size, userId) } : { form: { name, file } };

  const response = await sendWithRetry(async () => {
    await requireUser(userId);
    return fetchAsUser(apiPath`projects/${projectId}/documents`, request);
  });
  if (!response.ok) {
    const { error, body } = await readRefusal(response);
    throw new Error(
      error ?? asText(body.details) ?? (isLarge ? 'Failed to create document' : 'Upload failed'),
    );
  }
  const document = asRecord(asRecord(await response.json()).document);
  return { documentId: asText(document.id), isProcessed: document.processing_status === 'completed' };
}

export async function uploadDocumentText(projectId: string, name: string, content: string) {
  await callApi(apiPath`projects/${projectId}/documents`, {
    body: { name, content, fileType: 'text/plain' },
    fallbackMessage: 'Upload failed',
  });
  return { documentId: null, isProcessed: true };
}
