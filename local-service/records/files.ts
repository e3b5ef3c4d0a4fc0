// The simulated service's file storage. With a signed link, a file can be read or uploaded without a session.

import { randomBytes, randomUUID } from 'node:crypto';
import type { FastifyReply, FastifyRequest } from 'fastify';
import { jwtVerify, SignJWT } from 'jose';
import { ServiceError } from '../core/ServiceError';
import { oncePerService } from '../core/service';

export type StoredFile = {
  /** Starts with the bucket, followed by the owner's user id. */
  path: string;
  name: string;
  mimeType: string;
  /** Null until the file has been uploaded. */
  bytes: Buffer | null;
};

/** Long, because messages contain such links. */
const LINK_LIFETIME = '30 days';

const pathByPurpose = { read: 'sign', write: 'upload/sign' };

export const files = oncePerService(({ onDeletedUser }) => {
  const key = randomBytes(32);
  const filesByPath = new Map<string, StoredFile>();
  onDeletedUser(({ id }) => {
    for (const path of filesByPath.keys()) if (path.split('/')[1] === id) filesByPath.delete(path);
  });

  return {
    add(
      userId: string,
      name: string,
      mimeType: string,
      bytes: Buffer | null,
      bucket = 'chat-attachments',
    ): StoredFile {
      const fileName = name.split(/[\\/]/).at(-1) || 'attachment';
      const file = { path: `${bucket}/${userId}/${randomUUID()}/${fileName}`, name, mimeType, bytes };
      filesByPath.set(file.path, file);
      return file;
    },

    async link(
      origin: string,
      { path }: StoredFile,
      purpose: keyof typeof pathByPurpose = 'read',
      lifetime = LINK_LIFETIME,
    ) {
      const token = await new SignJWT({ path, purpose })
        .setProtectedHeader({ alg: 'HS256' })
        .setExpirationTime(lifetime)
        .sign(key);
      const address = path.split('/').map(encodeURIComponent).join('/');
      return `${origin}/storage/v1/object/${pathByPurpose[purpose]}/${address}?token=${token}`;
    },

    async requireLinkedFile(path: string, token: string, purpose: keyof typeof pathByPurpose) {
      const signed = await jwtVerify(token, key).catch(() => null);
      const file = filesByPath.get(path);
      if (signed?.payload.path !== path || signed.payload.purpose !== purpose || !file) {
        throw new ServiceError(400, 'InvalidSignature', 'This link is not valid, or no longer');
      }
      return file;
    },

    require(userId: string, path: string) {
      const file = path.split('/')[1] === userId ? filesByPath.get(path) : undefined;
      if (!file) throw new ServiceError(404, 'FILE_NOT_FOUND', 'There is no such file');
      return file;
    },
  };
});

/**
 * Returns an address that only works with the owner's session. In it, `b` is the bucket, and `p` the file's path in the
 * bucket.
 */
export function protectedLink(origin: string, { path }: StoredFile) {
  const slash = path.indexOf('/');
  const query = new URLSearchParams({ b: path.slice(0, slash), p: path.slice(slash + 1) });
  return `${origin}/api/attachments/file?${query}`;
}

/** Sends the file, or only the part of it that the request names. Some media players need this. */
export function sendFile(
  request: FastifyRequest,
  reply: FastifyReply,
  { bytes, mimeType }: Pick<StoredFile, 'bytes' | 'mimeType'>,
) {
  if (!bytes) throw new ServiceError(404, 'not_found', 'Object not found');
  reply.headers({
    'content-type': mimeType,
    'accept-ranges': 'bytes',
    'cache-control': 'private, max-age=3600',
    // The app may have the same origin as these files, so an HTML file must not run scripts.
    'content-security-policy': "script-src 'none'",
    'x-content-type-options': 'nosniff',
  });

  // "bytes=0-99" requests the first 100 bytes, and "bytes=-100" the last 100.
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '') ?? [];
  if (!first && !last) return reply.send(bytes);
  const start = first ? Number(first) : Math.max(bytes.length - Number(last), 0);
  const end = first && last ? Math.min(Number(last) + 1, bytes.length) : bytes.length;
  if (start >= end) return reply.code(416).header('content-range', `bytes */${bytes.length}`).send();
  return reply
    .code(206)
    .header('content-range', `bytes ${start}-${end - 1}/${bytes.length}`)
    .send(bytes.subarray(start, end));
}

export const originOf = ({ protocol, host }: FastifyRequest) => `${protocol}://${host}`;

export const kindOfFile = (mimeType: string) => /^(image|audio)\//.exec(mimeType)?.[1] ?? 'file';
