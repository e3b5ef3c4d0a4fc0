// Simulates uploads of attachments: small files in a single request, large ones directly to the storage.

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { readSentFile } from '../../core/bodies';
import { readFields, readNumber, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { files, kindOfFile, originOf, type StoredFile } from '../../records/files';

/** Every workbook of this type begins with these bytes. */
const OLD_WORKBOOK = Buffer.from('d0cf11e0', 'hex');

/**
 * Files of other types pass unchecked. For this one, absent bytes count as wrong, and so do fewer
 * than four, because a shorter slice doesn't equal the signature.
 */
function refuseWrongType({ mimeType, bytes }: { mimeType: string; bytes: Buffer | null }) {
  const isWorkbook = bytes?.subarray(0, OLD_WORKBOOK.length).equals(OLD_WORKBOOK);
  if (mimeType === 'application/vnd.ms-excel' && !isWorkbook)
    throw new ServiceError(422, 'INVALID_FILE', 'The file is no Excel workbook');
}

const attachments: Area = (app, service) => {
  const { senders } = service;
  // Ties an upload id to its owner, its file and the announced size, from the announcement until
  // the app finalizes the upload.
  const pendingUploads = new Map<string, { userId: string; file: StoredFile; size: number }>();

  // The link is built for each request, because it starts with the origin under which this request
  // reached the service.
  const describe = async (request: FastifyRequest, file: StoredFile) => ({
    url: await files(service).link(originOf(request), file),
    path: file.path,
    name: file.name,
    mimeType: file.mimeType,
    size: file.bytes?.length ?? 0,
    type: kindOfFile(file.mimeType),
  });

  app.post('/api/attachments/upload', async (request) => {
    const { account } = await senders.requireSession(request);
    const { name, mimeType, bytes } = await readSentFile(request);
    // Checked before the file is added, so that a refused file leaves no record.
    refuseWrongType({ mimeType, bytes });
    return describe(request, files(service).add(account.id, name, mimeType, bytes));
  });

  app.post('/api/attachments/signed-url', async (request) => {
    const { account } = await senders.requireSession(request);
    const { filename, mimeType, size } = readFields(request.body);
    const type = readText(mimeType, 'application/octet-stream');
    // The app uploads the bytes later.
    const file = files(service).add(account.id, readText(filename, 'attachment'), type, null);
    const uploadId = randomUUID();
    pendingUploads.set(uploadId, { userId: account.id, file, size: readNumber(size, 0) });
    // The link is made for writing, unlike the one in `describe`, with which a file can't be
    // overwritten.
    return { uploadId, signedUrl: await files(service).link(originOf(request), file, 'write') };
  });

  app.post('/api/attachments/finalize', async (request) => {
    const { account } = await senders.requireSession(request);
    const upload = pendingUploads.get(readText(readFields(request.body).uploadId));
    // For an unknown id the left side is undefined, which differs from the account's id. Unknown
    // uploads and those of other users thus get the same answer.
    if (upload?.userId !== account.id) {
      throw new ServiceError(404, 'UPLOAD_NOT_FOUND', 'There is no such upload');
    }
    // Reads the bytes from the file object that was remembered at the announcement, so the storage
    // has to fill in that same object. If 4 bytes were announced, then none, 3 or 5 are all
    // refused.
    if (upload.file.bytes?.length !== upload.size) {
      throw new ServiceError(422, 'INVALID_FILE', 'The file did not arrive whole');
    }
    // The content can't be checked earlier on this path, since the announcement brings no bytes.
    refuseWrongType(upload.file);
    return describe(request, upload.file);
  });
};

export default attachments;
